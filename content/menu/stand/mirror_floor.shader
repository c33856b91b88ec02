// A dark polished floor. It shows the picture that a camera below it has taken, which fades with the distance from the
// middle of the floor.
#include "scene.glsl"

#pragma property Color _Color #0B1122      // In the middle, and far from it.
#pragma property Color _FarColor #05070F
#pragma property Float _Radius 14
#pragma property Float _Mirror 0.5
#pragma property Texture _ReflectionTex

varying vec4 vClip;
varying vec2 vPlace;

#ifdef VERTEX
void main() {
    vec3 world = PlaceVertex(aPosition);
    vClip = gl_Position;
    vPlace = world.xz / _Radius;
}
#else
void main() {
    float outward = min(dot(vPlace, vPlace), 1.0);
    vec3 color = mix(_Color.rgb, _FarColor.rgb, outward);
#ifdef HAS_ReflectionTex
    vec2 uv = vClip.xy / vClip.w * 0.5 + 0.5;
    vec3 mirrored = texture(_ReflectionTex, vec2(uv.x, 1.0 - uv.y)).rgb;
    color += mirrored * _Mirror * (1.0 - 0.5 * outward);
#endif
    oColor = vec4(color, 1.0);
}
#endif
