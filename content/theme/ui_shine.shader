// A picture that ShineImageEffect makes glow and shine. That puts each vertex's place in the picture into aExtra.yz.
#pragma blend Alpha
#pragma cull None
#pragma depth Test
#pragma queue Transparent
#pragma property Color _Color #FFFFFF
#pragma property Texture _MainTex
#pragma property Float _GlowElapsedTime 0
#pragma property Float _ShineElapsedTime 0

varying vec4 vColor;
varying vec2 vUv;
varying float vDiagonal;

#ifdef VERTEX
void main() {
    gl_Position = uWorldToClip * uModel * vec4(aPosition, 1.0);
    vColor = aColor;
    vUv = aUv;
    vDiagonal = (aExtra.y + 1.0 - aExtra.z) * 0.5;
}
#else
const float HalfWidth = 0.15;

void main() {
    oColor = vColor;
#ifdef HAS_MainTex
    oColor *= texture(_MainTex, vUv);
#endif
    float middle = mix(-HalfWidth, 1.0 + HalfWidth, _ShineElapsedTime);
    float shine = 1.0 - smoothstep(0.0, HalfWidth, abs(vDiagonal - middle));
    oColor.rgb += _Color.rgb * (shine + 0.8 * _GlowElapsedTime);
}
#endif
