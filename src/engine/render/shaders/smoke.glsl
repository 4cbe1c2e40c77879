// A column or a trail whose puffs rise along it. They grow thinner until none is left.
// blend: alpha
// queue: 3000
// depth: read
// sides: both
// keywords: _FOGOFF
// include: placed
BETWEEN vec4 colour;
BETWEEN vec2 uv;
flat BETWEEN float sunSide; // how far the sun stands to the right

#ifdef VERTEX
uniform vec4 _Color;

void main() {
    vec3 position = PlacedPosition();
    vec3 own = vertexColour.rgb * _Color.rgb;
    vec3 light = own * own * (skyLight.rgb * 0.85 + sunColour.rgb * 0.45 + LampLight(position, vec3(0.0, 1.0, 0.0)));
    colour = vec4(mix(light, fogColour.rgb, Fog(position)), vertexColour.a * _Color.a);
    uv = vertexUv;
    sunSide = dot(normalize(toRightEdge.xyz), sunwards.xyz);
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
uniform float _Distance;

void main() {
    float side = uv.y * 2.0 - 1.0;
    float along = uv.x * 11.0 - _Distance - Turns() * 2.2 + 0.4 * sign(side); // no pair of puffs is level
    float within = fract(along) * 2.0 - 1.0, puff = 0.5 + 0.5 * sin(mod(floor(along), 220.0) * 2.4);
    float width = mix(0.5, 0.75 + 0.25 * puff, sqrt(1.0 - within * within)) * Fade(0.5, 1.0, uv.x);
    float shade = 1.0 + 0.4 * sunSide * side - 0.12 * within;
    shown = vec4(sqrt(colour.rgb * shade), colour.a * clamp((width - abs(side)) * 12.0, 0.0, 1.0));
}
#endif
