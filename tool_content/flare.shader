// A picture with a flare over it that turns. FlareEdit sets its properties.
#pragma blend Additive
#pragma cull None
#pragma depth Test
#pragma queue Transparent
#pragma property Texture _MainTex
#pragma property Texture _FlareTex
#pragma property Color _Color #FFFFFF
#pragma property Float _RotaSpeed 0.1         // Turns a second.
#pragma property Float _DiminishTexture 1.5
#pragma property Float _DiminishFlare 0.7
#pragma property Float _PowerColor 0.8
#pragma property Vector _smoothStepAlpha 0 1 0 0
#pragma property Float _CombineMainTex 1

varying vec4 vColor;
varying vec2 vUv;

#ifdef VERTEX
void main() {
    gl_Position = uWorldToClip * uModel * vec4(aPosition, 1.0);
    vColor = aColor * _Color;
    vUv = aUv;
}
#else
void main() {
    float angle = uTime.x * _RotaSpeed * 6.2832;
    vec2 turned = mat2(cos(angle), sin(angle), -sin(angle), cos(angle)) * (vUv - 0.5) + 0.5;
    float strength = 1.0;
#ifdef HAS_FlareTex
    strength = pow(texture(_FlareTex, turned).a, _DiminishFlare);
#endif
#ifdef HAS_MainTex
    if (_CombineMainTex > 0.5) strength *= pow(texture(_MainTex, vUv).a, _DiminishTexture);
#endif
    float shown = smoothstep(_smoothStepAlpha.x, _smoothStepAlpha.y, strength) * vColor.a;
    oColor = vec4(vColor.rgb * _PowerColor * shown, shown);
}
#endif
