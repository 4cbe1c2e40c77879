// A picture that trembles, with its colours drifting apart.
// include: canvas_parts
#ifdef VERTEX
void main() { PlaceOnCanvas(vertexPosition); }
#else
void main() {
    vec2 wobble = vec2(sin(uv.y * 23.0 + time * 2.3), cos(uv.x * 19.0 - time * 1.7)) * 0.006;
    vec2 apart = vec2(0.012 + 0.008 * sin(time * 3.1), 0.004 * cos(time * 2.2));
    vec4 middle = texture(picture, uv + wobble);
    vec4 before = texture(picture, uv + wobble - apart), after = texture(picture, uv + wobble + apart);
    float opacity = max(middle.a, max(before.a, after.a) * 0.8);
    vec3 tone = vec3(before.r * before.a, middle.g * middle.a, after.b * after.a) / max(opacity, 0.01);
    ShowOnCanvas(vec4(mix(tone, tone * vec3(1.1, 0.75, 1.05), 0.5 + 0.5 * sin(time)), opacity));
}
#endif
