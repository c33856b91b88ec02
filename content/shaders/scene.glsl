// What every shader of the world needs: placing a vertex, light and fog.

// Pass this on to the fragment stage, for Clearness or Fogged.
float FogAt(vec3 worldPosition) {
    return dot(uFogPlane, vec4(worldPosition, 1.0));
}

// 1 where the fog starts, easing to 0 at its end so that it has no visible edge.
float Clearness(float fog) {
    float left = clamp(1.0 - fog, 0.0, 1.0);
    return left * left;
}

vec3 Fogged(vec3 color, float fog) {
    return mix(uHorizon.rgb, color, Clearness(fog));
}

// The sun, with a soft edge to its shade, and the ambient light of sky and ground.
vec3 LightOn(vec3 normal) {
    float sun = clamp(dot(normal, uToSun.xyz) * 0.9 + 0.1, 0.0, 1.0);
    return uSunColor.rgb * sun + mix(uAmbientBelow.rgb, uAmbientAbove.rgb, normal.y * 0.5 + 0.5);
}

// The sky in a direction, without the sun. From just above the horizon down it is the colour of the fog.
vec3 SkyTowards(vec3 direction) {
    float low = 1.0 - clamp(direction.y * 1.3 - 0.02, 0.0, 1.0);
    return mix(uZenith.rgb, uHorizon.rgb, low * low * low);
}

#ifdef VERTEX
// Sets gl_Position, and returns the place in the world.
vec3 PlaceVertex(vec3 localPosition) {
    vec4 world = uModel * vec4(localPosition, 1.0);
    gl_Position = uWorldToClip * world;
    return world.xyz;
}

vec3 WorldNormal() {
    return normalize(uNormalMatrix * aNormal);
}
#endif
