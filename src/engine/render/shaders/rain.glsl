// Streaks that fade out behind the drop.
// blend: alpha
// queue: 3000
// depth: read
// sides: both
// include: placed
BETWEEN vec4 colour;

#ifdef VERTEX
uniform float _NearFade; // metres from the eye at which they have faded; they begin to at twice as many

void main() {
    vec3 position = PlacedPosition();
    vec3 light = skyLight * 1.3 + sunColour * 0.7, lamps = LampLight(position, vec3(0.0, 1.0, 0.0));
    light += lamps / (0.4 + lamps.r); // drops gather it, and keep its colour
    colour = vec4(vertexColour.rgb * sqrt(min(light, 1.0)), vertexColour.a * (1.0 - vertexUv.y));
    gl_Position = worldToClip * vec4(position, 1.0);
    colour.a *= clamp(gl_Position.w / _NearFade - 1.0, 0.0, 1.0);
}
#else
void main() { shown = colour; }
#endif
