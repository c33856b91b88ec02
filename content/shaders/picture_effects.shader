// A finished picture with colour grading, a vignette and the glow of its bright parts. Drawn on the unit quad.
#pragma cull None
#pragma depth Off
#pragma property Texture _MainTex
#pragma property Texture _GlowTex
#pragma property Vector _Grading 0 0 0 0 // Contrast and saturation.
#pragma property Color _Tint #FFFFFF
#pragma property Vector _Strengths 0 0 0 0 // Of the vignette, the glow and the dithering.

varying vec2 vUv;

#ifdef VERTEX
void main() {
    gl_Position = vec4(aPosition.xy * 2.0, 0.0, 1.0);
    vUv = aPosition.xy + 0.5;
}
#else
void main() {
    vec3 color = texture(_MainTex, vUv).rgb;
#ifdef HAS_GlowTex
    color += texture(_GlowTex, vUv).rgb * _Strengths.y;
#endif
    color = mix(vec3(dot(color, vec3(0.3, 0.59, 0.11))), color, 1.0 + _Grading.y);
    color = (color - 0.5) * (1.0 + _Grading.x) + 0.5;
    vec2 fromMiddle = vUv - 0.5;
    color *= _Tint.rgb * (1.0 - _Strengths.x * 2.0 * dot(fromMiddle, fromMiddle));
    // An even noise, so that no pattern can be seen.
    float noise = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584)))) - 0.5;
    oColor = vec4(color + noise * _Strengths.z, 1.0);
}
#endif
