// Up to four pictures projected on to a mesh. Column i of _A, _B and _D holds three corners of picture i in the mesh's
// space; zeros hide it.
#pragma property Matrix _A
#pragma property Matrix _B
#pragma property Matrix _D
#pragma property Texture _MainTex0
#pragma property Texture _MainTex1
#pragma property Texture _MainTex2
#pragma property Texture _MainTex3

// The place in each picture, and how squarely the surface faces it.
#ifdef HAS_MainTex0
varying vec3 vDecal0;
#endif
#ifdef HAS_MainTex1
varying vec3 vDecal1;
#endif
#ifdef HAS_MainTex2
varying vec3 vDecal2;
#endif
#ifdef HAS_MainTex3
varying vec3 vDecal3;
#endif

#ifdef VERTEX
vec3 PlaceInDecal(int picture, vec3 point, vec3 normal) {
    vec3 corner = _A[picture].xyz;
#ifdef DECAL_EDGES
    vec3 across = _AB[picture].xyz;
    vec3 up = _AD[picture].xyz;
#else
    vec3 across = _B[picture].xyz - corner;
    vec3 up = _D[picture].xyz - corner;
#endif
    vec3 plane = cross(across, up);
    float area = max(dot(plane, plane), 1e-9);
    vec3 offset = point - corner;
    float facing = -dot(normal, plane) * sign(dot(offset, plane)) * inversesqrt(area);
    return vec3(dot(cross(offset, up), plane) / area, dot(cross(across, offset), plane) / area, facing);
}

void PlaceDecals(vec3 point, vec3 normal) {
#ifdef HAS_MainTex0
    vDecal0 = PlaceInDecal(0, point, normal);
#endif
#ifdef HAS_MainTex1
    vDecal1 = PlaceInDecal(1, point, normal);
#endif
#ifdef HAS_MainTex2
    vDecal2 = PlaceInDecal(2, point, normal);
#endif
#ifdef HAS_MainTex3
    vDecal3 = PlaceInDecal(3, point, normal);
#endif
}
#else
vec3 Under(vec3 color, sampler2D picture, vec3 place) {
    vec2 within = step(abs(place.xy - 0.5), vec2(0.5));
    vec4 ink = texture(picture, place.xy);
    return mix(color, ink.rgb, ink.a * within.x * within.y * clamp(place.z * 10.0 - 3.0, 0.0, 1.0));
}

vec3 WithDecals(vec3 color) {
#ifdef HAS_MainTex0
    color = Under(color, _MainTex0, vDecal0);
#endif
#ifdef HAS_MainTex1
    color = Under(color, _MainTex1, vDecal1);
#endif
#ifdef HAS_MainTex2
    color = Under(color, _MainTex2, vDecal2);
#endif
#ifdef HAS_MainTex3
    color = Under(color, _MainTex3, vDecal3);
#endif
    return color;
}
#endif
