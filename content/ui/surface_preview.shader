// Paints a white picture as a car's surface: _Base at the top, turning to _Color at the foot.
#pragma blend Alpha
#pragma cull None
#pragma depth Test
#pragma queue Transparent
#pragma property Color _Base #FFFFFF
#pragma property Color _Color #FFFFFF
#pragma property Texture _MainTex

varying vec4 vColor;
varying vec2 vUv;

#ifdef VERTEX
void main() {
    gl_Position = uWorldToClip * uModel * vec4(aPosition, 1.0);
    vColor = aColor;
    vUv = aUv;
}
#else
void main() {
    oColor = vColor;
#ifdef HAS_MainTex
    oColor *= texture(_MainTex, vUv);
#endif
    oColor.rgb *= mix(_Color.rgb, _Base.rgb, vUv.y);
}
#endif
