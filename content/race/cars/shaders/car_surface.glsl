// The paint and glass of cars. A shader that includes this may first define:
//   PER_VERTEX  to light at the vertices whatever the quality
//   NITRO       for the band of colour that sweeps along the body
//   FADES       for the change from one paint to another
#include "gloss.glsl"
#include "car_decal.glsl"

#pragma property Color _Base #D9DEE8   // Seen head on.
#pragma property Color _Color #8E98AD  // Seen at a slant.
#pragma property Color _Emission #000000
#pragma property Float _SmoothnessLower 0.8
#pragma property Float _SmoothnessUpper 0.85
#pragma property Texture _SmoothnessMap  // Red picks between the two.
#pragma property Float _VoronoiDensity 0  // Flakes to the metre, which pick between them too.
#pragma property Float _Metallic 0.2
#pragma property Float _Fresnel 0.5
#pragma property Float _Alpha 1  // The rest is the dark of the car's inside, so that it can be drawn solid.

#if QUALITY > 0 && !defined(PER_VERTEX)
#define PER_PIXEL
varying vec3 vNormal;
varying vec3 vToCamera;
#else
varying vec3 vGloss;
#endif
varying vec4 vColorAndFog;
varying vec3 vLocal;
#if defined(HAS_SmoothnessMap) || defined(HAS_RimTex)
varying vec2 vUv;
#endif
#ifdef FADES
varying float vSpread;
#endif

struct Paint {
    vec3 color;
    vec3 emission;
    vec3 gloss;  // Smoothness, metal and fresnel.
};

Paint PaintAt(float facing, float grain, float renewed) {
    Paint paint = Paint(mix(_Color.rgb, _Base.rgb, facing), _Emission.rgb,
                        vec3(mix(_SmoothnessLower, _SmoothnessUpper, grain), _Metallic, _Fresnel));
#ifdef FADES
    paint.color = mix(paint.color, mix(_ColorNew.rgb, _BaseNew.rgb, facing), renewed);
    paint.emission = mix(paint.emission, _EmissionNew.rgb, renewed) + vec3(0.7, 3.0, 4.0) * renewed * (1.0 - renewed);
    paint.gloss = mix(paint.gloss, vec3(mix(_SmoothnessLowerNew, _SmoothnessUpperNew, grain), _MetallicNew, _FresnelNew), renewed);
#endif
    paint.color = mix(vec3(0.02, 0.025, 0.04), paint.color, _Alpha);
    return paint;
}

vec3 Shine(vec3 color, Paint paint, vec3 normal, vec3 toCamera) {
    return Polished(color, normal, toCamera, paint.gloss.x, paint.gloss.y, paint.gloss.z) + paint.emission;
}

float Facing(vec3 normal, vec3 toCamera) {
    return clamp(dot(normal, toCamera) * 1.7, 0.0, 1.0);
}

#ifdef FADES
// New paint spreads from _Center, and has covered the longest car when _Slider is 1.
float Renewed(float pattern) {
    return clamp((_Slider * 1.3 - vSpread - pattern * 0.2) * 12.0, 0.0, 1.0);
}
#else
#define Renewed(pattern) 0.0
#endif

#ifdef VERTEX
void main() {
    vec3 world = PlaceVertex(aPosition);
    vColorAndFog = vec4(aColor.rgb, FogAt(world));
    vLocal = aPosition;
    PlaceDecals(aPosition, aNormal);
#if defined(HAS_SmoothnessMap) || defined(HAS_RimTex)
    vUv = aUv;
#endif
#ifdef FADES
    vSpread = min(distance(world, _Center.xyz) / 2.8, 1.0);
#endif
#ifdef PER_PIXEL
    vNormal = WorldNormal();
    vToCamera = uCameraPosition.xyz - world;
#else
    vec3 normal = WorldNormal();
    vec3 toCamera = normalize(uCameraPosition.xyz - world);
    Paint paint = PaintAt(Facing(normal, toCamera), 0.5, Renewed(0.5));
    vGloss = Shine(vec3(0.0), paint, normal, toCamera);
    vColorAndFog.rgb = Shine(paint.color * aColor.rgb, paint, normal, toCamera) - vGloss;
#endif
}
#else
float Grain() {
#ifdef HAS_SmoothnessMap
    return texture(_SmoothnessMap, vUv).r;
#else
    vec3 flake = fract(floor(vLocal * _VoronoiDensity) * vec3(0.31, 0.73, 0.57));
    return fract(0.5 + dot(flake, flake.yzx) * 19.0);
#endif
}

void main() {
#ifdef PER_PIXEL
    vec3 normal = normalize(vNormal);
    vec3 toCamera = normalize(vToCamera);
#ifdef HAS_RimTex
    float renewed = Renewed(texture(_RimTex, fract(vUv * 2.0)).r);
#else
    float renewed = Renewed(0.5);
#endif
    Paint paint = PaintAt(Facing(normal, toCamera), Grain(), renewed);
    vec3 color = Shine(WithDecals(paint.color) * vColorAndFog.rgb, paint, normal, toCamera);
#else
    vec3 color = WithDecals(vColorAndFog.rgb) + vGloss;
#endif
#ifdef NITRO
    float band = max(1.0 - abs(vLocal.z * 0.33 - _NitroEnd) * 4.0, 0.0);
    color += _NitroColor.rgb * band;
#endif
    oColor = vec4(Fogged(color, vColorAndFog.a), 1.0);
}
#endif
