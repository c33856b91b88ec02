// The road through a map: kerbs, asphalt and a dashed middle, with a glow up to _Progress. u runs along it and v across.
#pragma blend Alpha
#pragma cull None
#pragma depth Test
#pragma queue Transparent
#pragma property Color _Color #2FD4FF
#pragma property Color _RestColor #39446B
#pragma property Color _KerbColor #F4F6FF
#pragma property Float _Dashes 44
#pragma property Float _Progress 0

varying vec4 vColor;
varying vec2 vAlong;

#ifdef VERTEX
void main() {
    gl_Position = uWorldToClip * uModel * vec4(aPosition, 1.0);
    vColor = aColor;
    vAlong = aUv;
}
#else
void main() {
    float across = abs(vAlong.y - 0.5) * 2.0;
    float soft = fwidth(across);
    float isLit = 1.0 - smoothstep(_Progress, _Progress + 0.004, vAlong.x);

    vec3 road = mix(_RestColor.rgb, _Color.rgb * 0.85, isLit);
    float dash = step(0.5, fract(vAlong.x * _Dashes)) * (1.0 - smoothstep(0.10, 0.10 + soft, across));
    road = mix(road, vec3(1.0), dash * mix(0.45, 0.95, isLit));
    float isKerb = smoothstep(0.74 - soft, 0.74, across);
    vec3 kerb = mix(_KerbColor.rgb * 0.72, vec3(1.0), isLit);
    road = mix(road, kerb, isKerb);
    oColor = vec4(road, (1.0 - smoothstep(1.0 - soft, 1.0, across))) * vColor;
}
#endif
