// A graded sky with the sun in it. The camera draws it on the unit quad, after all that is solid.
#include "scene.glsl"

#pragma cull None
#pragma depth Test
#pragma queue Sky
#pragma property Float _Glow 0.7
#pragma property Float _SunSize 0.025 // Its radius, in radians.

varying vec3 vDirection;

#ifdef VERTEX
void main() {
    vec2 corner = aPosition.xy * 2.0;
    gl_Position = vec4(corner, 1.0, 1.0);
    vDirection = vec3(corner / vec2(uProjection[0].x, uProjection[1].y), 1.0) * mat3(uWorldToCamera);
}
#else
void main() {
    vec3 direction = normalize(vDirection);
    float off = 1.0 - dot(direction, uToSun.xyz);
    float outside = 2.0 * off / (_SunSize * _SunSize);
    float disc = min(1.3 / (0.3 + outside), 1.0);
    // The glow ends at the horizon, where the sky has to match the fog.
    float risen = clamp(direction.y * 8.0, 0.0, 1.0);
    vec3 sky = mix(SkyTowards(direction), uSunColor.rgb + 0.3, _Glow / (1.0 + 60.0 * off) * risen);
    oColor = vec4(mix(sky, vec3(1.0), disc * risen), 1.0);
}
#endif
