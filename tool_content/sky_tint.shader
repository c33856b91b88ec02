// Lit by nothing but the sky that ShaderGlobalPropertySetting sets, over its own base colour.
#include "scene.glsl"
#pragma property Color _BaseColor #FFFFFF

uniform vec4 _SkyBoxColor;
uniform vec4 _AmbientColorStrength;

varying vec3 vColor;

#ifdef VERTEX
void main() {
    PlaceVertex(aPosition);
    vColor = mix(_BaseColor.rgb, _SkyBoxColor.rgb, clamp(_AmbientColorStrength.x * (1.5 + WorldNormal().y), 0.0, 1.0));
}
#else
void main() {
    oColor = vec4(vColor, 1.0);
}
#endif
