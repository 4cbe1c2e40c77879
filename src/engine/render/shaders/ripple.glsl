// Rings that lie on the sea, wherever their pictures are above or below it.
// blend: alpha
// queue: 3000
// depth: read
// sides: both
// keywords: _FOGOFF
// textures: _WaveMask _DLC1WaveMask
// include: placed water
BETWEEN vec4 colour;
BETWEEN vec2 fromMiddle;

#ifdef VERTEX
uniform vec4 _Color;

void main() {
    vec3 position = PlacedPosition();
    position.y = SurfaceAt(position.xz);
    // Its faces are flatter than the sea is: the rings come nearer, so that none sinks into them.
    position += normalize(cameraPosition - position) * 0.7;
    colour = vertexColour * _Color;
    colour.rgb *= sqrt(min(skyLight + sunColour * 0.7, 1.0));
    colour.a *= 1.0 - Fog(position);
    fromMiddle = vertexUv * 2.0 - 1.0;
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
void main() {
    float away = dot(fromMiddle, fromMiddle);
    float inner = 0.65 - 0.35 * colour.a; // the older, the thinner
    float side = clamp(0.6 + 0.7 * fromMiddle.x + 0.4 * fromMiddle.y, 0.0, 1.0); // that light falls on
    shown = vec4(colour.rgb, colour.a * side * smoothstep(inner, inner + 0.2, away) * Fade(0.8, 1.0, away));
}
#endif
