// A puff of flat colours with an outline. It bends the sphere along a curve, and is lighter above _Center.
#include "light.glsl"
#pragma property Color _colorBelow #8A93A6
#pragma property Color _colorAbove #FFFFFF
#pragma property Color _colorStoke #C9D0DC
#pragma property Color _colorOutline #3A4050
#pragma property Vector _curve0 0 0 0 0  // The top.
#pragma property Vector _curve1 0 0 0 0
#pragma property Vector _curve2 0 0 0 0
#pragma property Vector _curve3 0 0 0 0
#pragma property Float _radiusMax 0.5
#pragma property Vector _Center 0 0 0 0

varying vec2 vHeightAndRim;

#ifdef VERTEX
void main() {
    float u = aPosition.y + 0.5, t = 1.0 - u;
    vec4 spine = mat4(_curve0, _curve1, _curve2, _curve3) * vec4(u * u * u, 3.0 * u * u * t, 3.0 * u * t * t, t * t * t);
    vec3 world = PlaceVertex(spine.xyz + aPosition * _radiusMax * 2.0);
    vHeightAndRim = vec2(world.y - _Center.y, Rim(world));
}
#else
void main() {
    vec3 color = vHeightAndRim.x < 0.0 ? _colorBelow.rgb : vHeightAndRim.x < 0.2 ? _colorStoke.rgb : _colorAbove.rgb;
    oColor = vec4(mix(color, _colorOutline.rgb, step(0.72, vHeightAndRim.y)), 1.0);
}
#endif
