// A wheel that can spin about x by itself. A vertex's alpha says whether it is painted metal or rubber, so that rim and
// tyre can share a draw call.
#include "gloss.glsl"

#pragma property Color _Base #D5DAE3
#pragma property Color _Color #8A93A6
#pragma property Color _Emission #000000
#pragma property Float _SmoothnessUpper 0.7
#pragma property Float _Metallic 0.5
#pragma property Float _Fresnel 0.3
#pragma property Float _RotationSpeed 0  // Degrees a second; negative rolls forward.

varying vec4 vColorAndFog;

#ifdef VERTEX
void main() {
    float angle = radians(mod(-_RotationSpeed * uTime.x, 360.0));
    mat2 spin = mat2(cos(angle), sin(angle), -sin(angle), cos(angle));
    vec3 world = PlaceVertex(vec3(aPosition.x, spin * aPosition.yz));
    vec3 normal = normalize(uNormalMatrix * vec3(aNormal.x, spin * aNormal.yz));
    vec3 toCamera = normalize(uCameraPosition.xyz - world);
    vec3 metal = aColor.rgb * mix(_Color.rgb, _Base.rgb, clamp(dot(normal, toCamera) * 1.7, 0.0, 1.0));
    vec3 rubber = aColor.rgb;
#ifndef UNLIT
    metal = Polished(metal, normal, toCamera, _SmoothnessUpper, _Metallic, _Fresnel);
    rubber *= LightOn(normal) + 0.3;
#endif
    vColorAndFog = vec4(mix(rubber, metal + _Emission.rgb, aColor.a), FogAt(world));
}
#else
void main() {
    oColor = vec4(Fogged(vColorAndFog.rgb, vColorAndFog.a), 1.0);
}
#endif
