// Northern lights, coarsely.
// include: full_screen
#ifdef FRAGMENT
uniform float _AuroraAmount;

void main() {
    vec3 direction = normalize(cameraAhead.xyz + toRightEdge.xyz * (place.x * 2.0 - 1.0) +
                               toTopEdge.xyz * (place.y * 2.0 - 1.0));
    vec2 overhead = direction.xz / (max(direction.y, 0.0) + 0.16);
    float curtain = sin(overhead.x * 3.0 + sin(overhead.y * 2.0 + time * 0.1) * 2.0);
    shown = vec4(Square(Square(Square(curtain))) * _AuroraAmount);
}
#endif
