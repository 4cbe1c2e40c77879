// Lava and coals: heat wanders below a dark crust.
// keywords: _FOGOFF
// include: placed
BETWEEN vec3 position;
BETWEEN vec3 colour;
BETWEEN float haze;

#ifdef VERTEX
uniform vec4 _Color;

void main() {
    position = PlacedPosition();
    colour = vertexColour.rgb * _Color.rgb;
    colour *= colour;
    haze = Fog(position);
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
uniform float _Glow;

void main() {
    vec3 at = position * 1.3 + sin(position.yzx * 0.7 + vec3(0.0, time * 0.9, time * 0.2)) * 1.6;
    float crust = abs(sin(at.x) + sin(at.y * 1.3 + time * 0.5) + sin(at.z * 1.1)) * 0.45;
    float heat = 1.0 - smoothstep(0.0, 1.0, crust);
    vec3 light = colour * (0.12 + heat * _Glow) + vec3(1.0, 0.5, 0.12) * (Square(Square(heat)) * 0.5 * _Glow);
    shown = vec4(sqrt(mix(light, fogColour, haze)), 1.0);
}
#endif
