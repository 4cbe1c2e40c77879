// A thick film on the sea, where the red of a mask is missing.
// blend: alpha
// queue: 2470
// depth: read
// sides: both
// keywords: _FOGOFF
// textures: _WaveMask _DLC1WaveMask
// include: placed water
BETWEEN vec2 uv;
BETWEEN vec2 fold; // crosses 0 where the film shows its inside, there by so much
BETWEEN vec3 light; // that comes from it everywhere
BETWEEN vec3 shine; // that comes from its inside besides
#ifdef PLAIN
BETWEEN vec3 water; // as the sea below would be shown
#endif

#ifdef VERTEX
uniform vec4 _Color;
uniform vec4 _DeepColor;
invariant gl_Position; // where it is whole, it hides the rest of it

// Slow folds, as in tar that somebody stirs.
float Folds(vec2 place, float time) {
    place += vec2(sin(place.y * 0.21 + time * 0.11), cos(place.x * 0.17 - time * 0.09)) * 2.6;
    place += vec2(sin(place.y * 0.6 - time * 0.17), sin(place.x * 0.53 + time * 0.13)) * 0.8;
    return sin(place.x * 0.55) * sin(place.y * 0.47 + 1.0);
}

void main() {
    vec3 position = PlacedPosition();
    float strength = Chart(position.xz).x;
    vec3 swell = Swell(position.xz) * strength;
    position.y += swell.x + 0.22; // over foam too
    fold = vec2(Folds(position.xz, time), sin(position.x * 0.13) * sin(position.z * 0.11 + 2.0));
    // A mask begins where x and z are greatest.
    uv = vec2(0.5 - vertexPosition.x, 0.5 + vertexPosition.z);
    // Its faces are not those of the sea: it comes nearer, so that none sinks in, most where the sea's are large.
    vec3 towards = cameraPosition - position;
    float away = length(towards), large = smoothstep(15.0, 60.0, away);
    float nearer = 0.1 + HighestWave() * strength * 0.4 * large;
    gl_Position = worldToClip * vec4(position + towards * min(nearer / away + 0.008, 0.9), 1.0);

    vec2 slope = swell.yz + vec2(cos(position.x * 0.7 + fold.x * 3.0), sin(position.z * 0.6 + fold.x * 3.0)) * 0.12;
    vec3 facing = normalize(vec3(-slope.x, 1.0, -slope.y));
    vec3 ray = -normalize(towards);
    vec3 onward = reflect(ray, facing);
    onward.y = abs(onward.y);
    float glancing = Square(Square(1.0 - max(dot(facing, -ray), 0.0)));
    float glint = Square(Square(Square(Square(max(dot(onward, sunwards), 0.0)))));
    vec3 lamps = LampLight(position, vec3(0.0, 1.0, 0.0));
    float haze = Fog(position), clear = 1.0 - haze;
    vec3 own = _Color.rgb * _Color.rgb;
    shine = own * (skyLight + sunColour * max(dot(facing, sunwards), 0.0) + lamps) * clear;
    light = shine * 0.45 + fogColour * haze + own * 0.02;
    light += (SkyLight(onward) * (0.02 + 0.12 * glancing) + sunColour * glint * 0.15 + lamps * 0.03) * clear;
    shine = shine * 2.0 + own * (0.35 * clear); // it glimmers by itself
#ifdef PLAIN
    vec3 deep = _DeepColor.rgb * _DeepColor.rgb * (skyLight + sunColour * max(dot(facing, sunwards), 0.0));
    water = sqrt(mix(mix(deep, SkyLight(onward), 0.7 * glancing), fogColour, haze));
#endif
}
#else
uniform sampler2D _RenderTexture;
uniform float _Opacity;
uniform float _GlobalOozeFade;

void main() {
    float covered = 1.0 - texture(_RenderTexture, uv).r;
    float edge = smoothstep(0.22, 0.42, covered + fold.x * 0.08);
    float vein = Fade(0.0, 0.1, abs(fold.x)) * smoothstep(-0.2, 0.9, fold.y);
    float rim = Fade(0.5, 0.95, covered);
    vec3 film = sqrt(light + shine * max(vein, rim));
    float opacity = (1.0 - _GlobalOozeFade) * _Opacity * 0.97;
#ifdef PLAIN // Where it is whole, nothing of the sea needs to be drawn.
    if (edge < 1.0 || opacity < 0.8) discard;
    shown = vec4(mix(water, film, opacity), 1.0);
#else
    shown = vec4(film, edge * opacity);
#endif
}
#endif
