// Draws only where the picture has an edge.
// include: full_screen edge_parts
#ifdef FRAGMENT
void main() {
    // Points are worked out two by two: together, four of them and the ones beyond their corners know all sides.
    ivec2 at = ivec2(place * pixel.zw), outwards = (ivec2(gl_FragCoord.xy) & 1) * 2 - 1;
    float here = Exactly(at), beyond = Exactly(at + outwards);
    vec2 most = vec2(max(here, beyond), -min(here, beyond));
    most = max(most, most - float(outwards.x) * dFdx(most));
    most = max(most, most - float(outwards.y) * dFdy(most));
    if (!IsEdge(-most.y, most.x)) discard;
    shown = vec4(0.0);
}
#endif
