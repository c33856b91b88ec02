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

// The sun's highlight: a rational curve, which is much cheaper than pow.
float Highlight(vec3 mirrored, float smoothness) {
    float off = (1.0 - dot(mirrored, uToSun.xyz)) * (2.0 + 70.0 * smoothness * smoothness * smoothness);
    return 1.4 * smoothness / (1.0 + off + 2.0 * off * off);
}
