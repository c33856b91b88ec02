// What a polished surface mirrors. Both vectors are of unit length.
#include "scene.glsl"

// 0 seen head on, 1 at a grazing angle.
float Grazing(vec3 normal, vec3 toCamera) {
    float edge = 1.0 - clamp(dot(normal, toCamera), 0.0, 1.0);
    return edge * edge * edge;
}

// The sky above a dark ground. The line between them is what makes paint look polished. The outline
// mirrors the sky all round, which sets a car off from the road.
vec3 Surroundings(vec3 mirrored, float smoothness, float grazing) {
    float above = clamp(mirrored.y * (2.0 + 14.0 * smoothness * smoothness) + 0.5, 0.0, 1.0);
    return mix(uAmbientBelow.rgb * 0.4, SkyTowards(mirrored), max(above, grazing));
}

// The highlight of the sun, or of a ring of lamps at its height: a rational curve, which is much cheaper than pow.
float Highlight(vec3 mirrored, float smoothness) {
    float higher = mirrored.y - uToSun.y;
    float off = mix(1.0 - dot(mirrored, uToSun.xyz), 2.5 * higher * higher, uToSun.w);
    off *= 2.0 + 70.0 * smoothness * smoothness * smoothness;
    return (1.4 - 0.6 * uToSun.w) * smoothness / (1.0 + off + 2.0 * off * off);
}

// A colour under a clear coat, lit.
vec3 Polished(vec3 color, vec3 normal, vec3 toCamera, float smoothness, float metallic, float fresnel) {
    vec3 mirrored = reflect(-toCamera, normal);
    float grazing = Grazing(normal, toCamera);
    vec3 surroundings = Surroundings(mirrored, smoothness, grazing);
    // A little light from the camera keeps the colour vivid against the sun.
    vec3 light = max(LightOn(normal), vec3(0.55 + 0.4 * dot(normal, toCamera)));
    vec3 body = color * mix(light, surroundings * 1.25 + 0.15, metallic * 0.8);
    float coat = smoothness * (0.12 + fresnel * grazing);
    return mix(body, surroundings, coat) + (uSunColor.rgb + 0.2) * Highlight(mirrored, smoothness);
}
