// What the particle and ribbon shaders share. Each defines Shape, which gives the brightness and the coverage at a place
// from -1 to 1 across the quad. A formula costs a software rasteriser less than a texture does.
#include "scene.glsl"

#pragma blend Premultiplied
#pragma cull None
#pragma depth Test
#pragma queue Transparent
#pragma property Color _Color #FFFFFF
#pragma property Float _Alpha 1
#pragma property Float _Cover 0  // How much it hides what is behind it: 0 adds light, 1 is paint.
#pragma property Float _Heat 0   // How white its densest part burns.
#pragma property Float _Lift 0   // Metres towards the camera, so that the ground does not cut it off.

varying vec4 vColor;
varying vec2 vPlace;

#ifndef SHARE_AT  // How much shows at a place in the world.
#define SHARE_AT(world) 1.0
#endif

#ifdef VERTEX
void main() {
    vec3 world = (uModel * vec4(aPosition, 1.0)).xyz;
    vec3 toCamera = uCameraPosition.xyz - world;
    gl_Position = uWorldToClip * vec4(world + toCamera * min(_Lift / max(length(toCamera), 0.01), 0.5), 1.0);
    vColor = aColor * _Color * vec4(1.0, 1.0, 1.0, _Alpha * Clearness(FogAt(world)) * SHARE_AT(world));
    vPlace = aUv * 2.0 - 1.0;
}
#else
vec2 Shape(vec2 place);

void main() {
    vec2 shape = clamp(Shape(vPlace), 0.0, 1.0);
    vec3 color = mix(vColor.rgb * shape.x, vec3(1.0), _Heat * shape.y * shape.y * shape.y);
    oColor = vec4(color, _Cover) * (vColor.a * shape.y);
}
#endif
