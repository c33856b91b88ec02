// The parts of a picture that are bright enough to glow, blurred a little. Drawn on the unit quad.
#pragma cull None
#pragma depth Off
#pragma property Texture _MainTex
#pragma property Float _Threshold 0.8

varying vec2 vUv;

#ifdef VERTEX
void main() {
    gl_Position = vec4(aPosition.xy * 2.0, 0.0, 1.0);
    vUv = aPosition.xy + 0.5;
}
#else
void main() {
    vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0));
    vec3 sum = vec3(0.0);
    for (int y = -3; y <= 3; y += 2) {
        for (int x = -3; x <= 3; x += 2) {
            vec3 color = texture(_MainTex, vUv + vec2(x, y) * pixel).rgb;
            float light = max(color.r, max(color.g, color.b));
            sum += color * smoothstep(_Threshold, 1.0, light);
        }
    }
    oColor = vec4(sum / 16.0, 1.0);
}
#endif
