// A column or a trail whose puffs rise along it.
// blend: alpha
// queue: 3000
// depth: read
// sides: both
// keywords: _FOGOFF
// include: placed
BETWEEN vec4 colour;
BETWEEN vec2 uv;
BETWEEN float haze;

#ifdef VERTEX
uniform vec4 _Color;

void main() {
    vec3 position = PlacedPosition();
    colour = vertexColour * _Color;
    uv = vec2(vertexUv.x, vertexUv.y);
    haze = Fog(position);
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
uniform float _Distance;

void main() {
    float along = uv.x * 9.0 - _Distance - cameraPosition.w * 0.35;
    float side = abs(uv.y - 0.5) * 2.0;
    float puff = 0.75 + 0.25 * sin(along * 6.28) * cos(along * 2.1 + uv.y * 3.0);
    float opacity = Fade(puff * 0.4, puff, side) * smoothstep(0.0, 0.08, uv.x) * Fade(0.5, 1.0, uv.x);
    shown = vec4(mix(colour.rgb, sqrt(fogColour.rgb), haze), colour.a * opacity);
}
#endif
