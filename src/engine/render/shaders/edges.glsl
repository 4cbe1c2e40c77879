// Draws only where the picture has an edge.
BETWEEN vec2 place;

#ifdef VERTEX
void main() {
    place = vec2(float(gl_VertexID & 1), float(gl_VertexID >> 1)) * 2.0;
    gl_Position = vec4(place * 2.0 - 1.0, 0.0, 1.0);
}
#else
uniform sampler2D picture;

float Brightness(ivec2 at) { return texelFetch(picture, clamp(at, ivec2(0), ivec2(pixel.zw) - 1), 0).g; }

void main() {
    // Points are worked out two by two: together, four of them and the ones beyond their corners know all sides.
    ivec2 at = ivec2(place * pixel.zw), outwards = (ivec2(gl_FragCoord.xy) & 1) * 2 - 1;
    float here = Brightness(at), beyond = Brightness(at + outwards);
    vec2 most = vec2(max(here, beyond), -min(here, beyond));
    most = max(most, most - float(outwards.x) * dFdx(most));
    most = max(most, most - float(outwards.y) * dFdy(most));
    if (most.x + most.y < max(0.04, most.x * 0.12)) discard;
    shown = vec4(0.0);
}
#endif
