// A picture without its colours, for what is locked.
#pragma blend Alpha
#pragma cull None
#pragma depth Test
#pragma queue Transparent
#pragma property Texture _MainTex
#pragma property Float _Brightness 0.8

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
    oColor.rgb = vec3(dot(oColor.rgb, vec3(0.3, 0.59, 0.11)) * _Brightness);
}
#endif
