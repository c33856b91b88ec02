// A mesh in the GUI that is lit from u = 0 up to _Progress.
#pragma blend Alpha
#pragma cull None
#pragma depth Test
#pragma queue Transparent
#pragma property Color _Color #2FD4FF
#pragma property Color _RestColor #34446F
#pragma property Float _Progress 0

varying vec4 vColor;
varying float vAlong;

#ifdef VERTEX
void main() {
    gl_Position = uWorldToClip * uModel * vec4(aPosition, 1.0);
    vColor = aColor;
    vAlong = aUv.x;
}
#else
void main() {
    oColor = vColor * (vAlong < _Progress ? _Color : _RestColor);
}
#endif
