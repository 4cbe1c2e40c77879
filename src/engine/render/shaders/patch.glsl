// A thick film on the sea, where the red of a mask is missing.
// blend: alpha
// queue: 2470
// depth: read
// sides: both
// keywords: LAMPS _FOGOFF _DLC1_WAVEMASK
// textures: _WaveMask
// include: placed water
BETWEEN vec2 uv;
BETWEEN vec3 position;
BETWEEN vec3 lamps;

#ifdef VERTEX
void main() {
    position = PlacedPosition();
    position.y += Swell(position.xz).x * Chart(position.xz).x * 0.9; // too thick for all of a wave
    lamps = LampLight(position, vec3(0.0, 1.0, 0.0));
    // A mask begins where x and z are greatest.
    uv = vec2(0.5 - vertexPosition.x, 0.5 + vertexPosition.z);
    // Its faces are not those of the sea: it comes nearer, so that none sinks in.
    vec3 towards = cameraPosition.xyz - position;
    gl_Position = worldToClip * vec4(position + towards * min(0.5 / length(towards) + 0.006, 0.9), 1.0);
}
#else
uniform sampler2D _RenderTexture;
uniform vec4 _Color;
uniform float _Opacity;
uniform float _GlobalOozeFade;

// Slow folds, as in tar that somebody stirs.
float Folds(vec2 place, float time) {
    place += vec2(sin(place.y * 0.21 + time * 0.11), cos(place.x * 0.17 - time * 0.09)) * 2.6;
    place += vec2(sin(place.y * 0.6 - time * 0.17), sin(place.x * 0.53 + time * 0.13)) * 0.8;
    return sin(place.x * 0.55) * sin(place.y * 0.47 + 1.0);
}

void main() {
    float covered = 1.0 - texture(_RenderTexture, uv).r;
    float fold = Folds(position.xz, cameraPosition.w);
    float vein = smoothstep(0.1, 0.0, abs(fold)) * smoothstep(-0.2, 0.9, sin(position.x * 0.13) * sin(position.z * 0.11 + 2.0));
    float edge = smoothstep(0.22, 0.42, covered + fold * 0.08) * (1.0 - _GlobalOozeFade);
    float rim = edge * smoothstep(0.95, 0.5, covered);

    vec3 face = normalize(cross(dFdx(position), dFdy(position)));
    face *= sign(face.y);
    vec3 facing = normalize(face + vec3(cos(position.x * 0.7 + fold * 3.0), 0.0, sin(position.z * 0.6 + fold * 3.0)) * 0.16);
    vec3 ray = normalize(position - cameraPosition.xyz);
    vec3 onward = reflect(ray, facing);
    onward.y = abs(onward.y);
    float glancing = Square(Square(1.0 - max(dot(facing, -ray), 0.0)));
    float glint = Square(Square(Square(max(dot(onward, sunwards.xyz), 0.0))));

    vec3 own = _Color.rgb * _Color.rgb * (0.7 + vein * 2.0 + rim * 2.0);
    vec3 light = own * (skyLight.rgb + sunColour.rgb * max(dot(facing, sunwards.xyz), 0.0) + lamps);
    light += SkyLight(onward) * (0.02 + 0.22 * glancing) + sunColour.rgb * (Square(Square(glint)) * 0.6) + lamps * 0.03;
    light += _Color.rgb * _Color.rgb * (vein * 0.2); // it glimmers by itself
    shown = vec4(sqrt(mix(light, fogColour.rgb, Fog(position))), edge * _Opacity * 0.97);
}
#endif
