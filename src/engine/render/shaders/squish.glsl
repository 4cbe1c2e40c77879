// A soft thing that is dragged: its middle keeps up, its edges lag behind.
// include: canvas_parts
#ifdef VERTEX
uniform float _SquishFactor;
uniform vec4 _SquishVelocity;

void main() {
    vec2 inside = 1.0 - 4.0 * (vertexUv - 0.5) * (vertexUv - 0.5);
    float lag = 1.0 - inside.x * inside.y;
    PlaceOnCanvas(vertexPosition - _SquishVelocity.xy * (_SquishFactor * lag));
}
#else
void main() { ShowOnCanvas(texture(picture, uv)); }
#endif
