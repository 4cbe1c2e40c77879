// keywords: _FOGOFF _REFLECTIONS _DLC1_WAVEMASK
// textures: _WaveMask _FoamTexture
// blend: alpha
// queue: 2450
// sides: both
BETWEEN vec3 position;
BETWEEN vec4 shadowPlace;
BETWEEN vec3 wave; // height from -1 to 1, slope along x and z
BETWEEN vec3 lampLight;

#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition;

#ifdef HAS_WaveMask
uniform sampler2D _WaveMask;
uniform float _WorldSize;
#endif
#ifdef _DLC1_WAVEMASK
uniform sampler2D _DLC1WaveMask;
uniform vec4 _DLC1BiomeCenter;
uniform float _DLC1BiomeScale;
#endif

// 0 where something shelters the water, 1 on the open sea.
float Strength(vec2 place) {
    float mask = 1.0;
#ifdef HAS_WaveMask
    mask = textureLod(_WaveMask, place / max(_WorldSize, 1.0) + 0.5, 0.0).a;
#endif
#ifdef _DLC1_WAVEMASK
    vec2 region = (place - _DLC1BiomeCenter.xz) / max(_DLC1BiomeScale, 1.0) + 0.5;
    mask = min(mask, textureLod(_DLC1WaveMask, region, 0.0).a);
#endif
    return clamp(mask * 10.0, 0.0, 1.0);
}

void main() {
    vec2 place = cameraPosition.xz + vertexPosition.xz;
    wave = vec3(0.0);
    for (int index = 0; index < 4; ++index) {
        float phase = dot(place, waves[index].xy) + waves[index].z;
        wave += waves[index].w * vec3(sin(phase), cos(phase) * waves[index].xy);
    }
    wave *= Strength(place);
    position = vec3(place.x, wave.x, place.y);
    wave.x /= waves[0].w + waves[1].w + waves[2].w + waves[3].w + 0.001;
    shadowPlace = ShadowPlace(position);
    lampLight = LampLight(position, vec3(0.0, 1.0, 0.0));
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
uniform sampler2D sceneDepth;
uniform float _Depth;
uniform float _FoamAmount;
uniform vec4 _FoamColor;
uniform vec4 _ShallowColor;
uniform vec4 _DeepColor;

#ifdef _REFLECTIONS
uniform sampler2D _PlanarReflectionTexture;
#endif
#ifdef HAS_FoamTexture
uniform sampler2D _FoamTexture; // what makes foam, as the camera sees it
#endif

// How far the ground lies below the surface, straight down.
float WaterDepth() {
    vec2 there = gl_FragCoord.xy * pixel.xy;
    vec4 ground = vec4(vec3(there, texture(sceneDepth, there).r) * 2.0 - 1.0, 1.0);
    float height = dot(vec4(clipToWorld[0].y, clipToWorld[1].y, clipToWorld[2].y, clipToWorld[3].y), ground);
    float w = dot(vec4(clipToWorld[0].w, clipToWorld[1].w, clipToWorld[2].w, clipToWorld[3].w), ground);
    return max(position.y - height / w, 0.0);
}

void main() {
    vec3 away = position - cameraPosition.xyz;
    float squared = dot(away, away);
    vec3 ray = away * inversesqrt(squared);
    float near = 1.0 / (1.0 + squared * 0.0004);

    // The surface is made of small triangles, each a flat face; far away they run into each other.
    vec2 place = vec2(position.x - position.z * 0.577, position.z * 1.155) * 0.55;
    vec2 cell = floor(place), within = place - cell;
    cell += within.x + within.y > 1.0 ? vec2(0.9, 0.5) : vec2(0.1);
    vec2 ripple = sin(cell * vec2(2.1, 2.6) + cell.yx * vec2(1.3, -1.1) + cameraPosition.w * vec2(1.4, 1.1));
    vec2 slope = wave.yz * (0.25 + 0.75 * near) + ripple * 0.04 * near;
    vec3 facing = normalize(vec3(-slope.x, 1.0, -slope.y));

    float depth = WaterDepth();
    float clear = exp(-3.5 * depth / max(_Depth, 0.1));
    vec3 shallow = _ShallowColor.rgb * _ShallowColor.rgb, deep = _DeepColor.rgb * _DeepColor.rgb;
    vec3 sun = sunColour.rgb * Sunshine(shadowPlace);
    vec3 light = skyLight.rgb + sun * max(dot(facing, sunwards.xyz), 0.0) + lampLight;
    vec3 water = mix(deep, shallow, clear) * (light - lampLight * 0.7) + lampLight * 0.1; // lamps keep their colour

    float steep = 1.0 - max(dot(facing, -ray), 0.0);
    float glancing = Square(Square(steep)) * steep;
    vec3 mirrored = reflect(ray, facing);
    mirrored.y = abs(mirrored.y);
    float glint = Square(Square(Square(max(dot(mirrored, sunwards.xyz), 0.0))));
    glint = Square(Square(Square(glint)));
#ifdef _REFLECTIONS
    vec3 image = texture(_PlanarReflectionTexture, gl_FragCoord.xy * pixel.xy + slope * 0.12).rgb;
    water = mix(water, image * image, 0.1 + 0.65 * glancing) + sun * glint;
#else
    water = mix(water, SkyLight(mirrored), 0.02 + 0.7 * glancing) + sun * glint;
#endif

    // Foam runs along what the water touches, in lines that come and go, and lies on high waves.
    float line = smoothstep(0.6, 0.8, sin(depth * 5.0 - cameraPosition.w * 1.2 + ripple.x * 1.5));
    float foam = smoothstep(0.3, 0.2, depth - ripple.y * 0.06) + line * clamp(1.1 - depth * 0.7, 0.0, 0.6);
    foam += smoothstep(0.8, 0.9, wave.x * 0.7 + ripple.x * ripple.y * 0.45 + _FoamAmount * 0.5 - 0.35) * near;
#ifdef HAS_FoamTexture
    foam += texture(_FoamTexture, gl_FragCoord.xy * pixel.xy).r;
#endif
    foam = min(foam, 1.0);
    water = mix(water, _FoamColor.rgb * _FoamColor.rgb * light, foam);
    shown = vec4(sqrt(mix(water, fogColour.rgb, Fog(position))), max(1.0 - 0.75 * clear, max(foam, glancing)));
}
#endif
