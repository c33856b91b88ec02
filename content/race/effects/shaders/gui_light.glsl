// Light over a rectangle of the GUI, whose image must show a whole texture. Each shader defines Strength for a place from
// -1 to 1 across it.
#pragma blend Premultiplied
#pragma cull None
#pragma depth Test
#pragma queue Transparent
#pragma property Texture _Mask  // Its alpha gives the light its shape.

varying vec4 vColor;
varying vec2 vPlace;

#ifdef VERTEX
void main() {
    gl_Position = uWorldToClip * uModel * vec4(aPosition, 1.0);
    vColor = aColor;
    vPlace = aUv * 2.0 - 1.0;
}
#else
float Strength(vec2 place);

// A soft ring, which fades as it nears the edge.
float Ring(vec2 place, float radius) {
    return max(1.0 - abs(length(place) - radius) * 7.0, 0.0) * clamp((1.0 - length(place)) * 5.0, 0.0, 1.0);
}

void main() {
    float strength = clamp(Strength(vPlace), 0.0, 1.0) * vColor.a;
#ifdef HAS_Mask
    strength *= texture(_Mask, vPlace * 0.5 + 0.5).a;
#endif
    oColor = vec4(vColor.rgb, 0.5) * strength;
}
#endif
