// What things made of light share. They cover a little, so that they also show against a bright sky.
#include "scene.glsl"
#pragma blend Premultiplied
#pragma depth Test
#pragma queue Transparent

vec4 Light(vec3 color, float strength) {
    return vec4(color, 0.45) * clamp(strength, 0.0, 1.0);
}

#ifdef VERTEX
// 0 where a surface faces the camera, 1 at its outline.
float Rim(vec3 world) {
    return 1.0 - abs(dot(WorldNormal(), normalize(uCameraPosition.xyz - world)));
}
#endif
