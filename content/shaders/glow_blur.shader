// Softens a small picture of bright parts, so that it can be shown large. Drawn on the unit quad.
#pragma cull None
#pragma depth Off
#pragma property Texture _MainTex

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
    for (int y = -1; y <= 1; ++y) {
        for (int x = -1; x <= 1; ++x) sum += texture(_MainTex, vUv + vec2(x, y) * 1.5 * pixel).rgb;
    }
    oColor = vec4(sum / 9.0, 1.0);
}
#endif
