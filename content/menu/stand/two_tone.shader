// A picture in two colours: one from its top left, the other from its bottom right.
#pragma blend Alpha
#pragma cull None
#pragma depth Test
#pragma queue Transparent
#pragma property Color _Base #FFFFFF
#pragma property Color _Color #FFFFFF
#pragma property Texture _MainTex

varying vec2 vUv;
varying float vAlpha;

#ifdef VERTEX
void main() {
    gl_Position = uWorldToClip * uModel * vec4(aPosition, 1.0);
    vUv = aUv;
    vAlpha = aColor.a;
}
#else
void main() {
    oColor = vec4(1.0, 1.0, 1.0, vAlpha);
#ifdef HAS_MainTex
    oColor *= texture(_MainTex, vUv);
    oColor.rgb *= mix(_Base.rgb, _Color.rgb, smoothstep(0.3, 0.7, fract(vUv.x * 2.0) * 0.5 + 0.5 - vUv.y * 0.5));
#endif
}
#endif
