// keywords: _FOGOFF _REFLECTIONS _DLC1_WAVEMASK
// textures: _WaveMask
// blend: alpha
// queue: 2450
// sides: both
// include: water
// A face is lit as a whole, at its middle, haze included.
FACE vec3 shadeLight; // falls on the face from sky and lamps
FACE vec4 sunLight;   // falls on it where the sun shines; a: how much of the sun it mirrors
FACE vec4 ownLight;   // comes from it whatever lies below; a: chance from -1 to 1
FACE vec3 mirror; // how far what it mirrors is moved, and how much it mirrors
FACE vec3 mirroredSky;
FACE vec4 foamLight;  // what foam on the face sends back; a: how much the face turns towards lamps
#ifdef LAMPS
BETWEEN vec3 lampLight; // fades across the faces
#endif
BETWEEN vec3 foamCover; // its place, and how much of it foam covers
BETWEEN vec2 surface;  // its height, and how deep the water is by the chart
BETWEEN vec4 shadowPlace;

uniform float _Depth;
uniform vec4 _FoamColor;
uniform vec4 _ShallowColor;
uniform vec4 _DeepColor;

// Shallows are bright.
vec3 WaterColour(float depth) {
    float clear = exp2(-5.0 * depth / max(_Depth, 0.1));
    return mix(_DeepColor.rgb * _DeepColor.rgb, _ShallowColor.rgb * _ShallowColor.rgb, clear);
}

#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition; // y: how much foam lies there
layout(location = 1) in vec3 faceCentre;
layout(location = 3) in vec2 faceChance; // from -1 to 1

uniform float _FoamAmount;

// The slope of short waves that only light shows, along with the wind. They fade where faces are too wide for them.
vec2 Chop(vec2 place, float width) {
    float time = cameraPosition.w;
    vec2 slope = vec2(0.0);
    slope += vec2(0.95, 0.31) * cos(dot(place, vec2(0.95, 0.31)) * 0.9 - time * 2.2) * smoothstep(3.5, 1.5, width);
    slope += vec2(0.99, -0.1) * cos(dot(place, vec2(0.99, -0.1)) * 0.55 - time * 1.7) * smoothstep(5.5, 2.5, width);
    slope += vec2(0.8, 0.6) * cos(dot(place, vec2(0.8, 0.6)) * 0.31 - time * 1.3) * smoothstep(9.0, 4.0, width);
    return slope;
}

// How much of the sun the face mirrors: a path towards it in which single faces glitter.
float Glint(vec3 onward, float away) {
    float aside = onward.x * sunwards.z - onward.z * sunwards.x, higher = onward.y - sunwards.y;
    float ahead = smoothstep(0.0, 0.4, dot(onward.xz, sunwards.xz));
    float path = exp(-aside * aside * 70.0 - higher * higher * 7.0) * ahead;
    float glitter = Square(Square(0.5 + 0.5 * sin(faceChance.x * 9.0 + cameraPosition.w * (2.0 + faceChance.y))));
    glitter = mix(0.07, 0.12 + glitter * 1.2, smoothstep(12.0, 70.0, away)); // near faces are large
    return path * glitter * sunColour.a * inversesqrt(max(sunColour.g, 0.25)); // the moon glitters more than it shines
}

// Lamps draw a path on the water towards whoever looks, long and narrow.
vec3 LampGlint(vec3 place, vec3 onward, float far) {
    vec3 light = vec3(0.0);
#ifdef LAMPS
    vec2 heading = normalize(onward.xz);
    for (int lamp = 0; lamp < lampCount.x; ++lamp) {
        vec3 towards = lampPlaces[lamp].xyz - place;
        float away = length(towards.xz);
        float aside = 1.0 - dot(heading, towards.xz / away);
        float higher = towards.y / away - onward.y;
        float all = step(lampDirections[lamp].w, -0.5) * step(0.0, towards.y);
        light += lampColours[lamp].rgb * (all * exp(-aside * 600.0 - higher * higher * 5.0) / (1.0 + away * 0.05));
    }
#endif
    float dark = smoothstep(0.45, 0.1, skyLight.b); // by day none is seen
    return light * (dark * mix(0.35, 0.9 + 0.6 * faceChance.x, far)); // near faces are large
}

// Around lamps the water glows in its own colour, and in theirs where they are near.
vec3 LampPool(vec3 place) {
    vec3 light = vec3(0.0);
#ifdef LAMPS
    for (int lamp = 0; lamp < lampCount.x; ++lamp) {
        vec3 towards = lampPlaces[lamp].xyz - place;
        float near = max(1.0 - dot(towards, towards) * lampPlaces[lamp].w, 0.0);
        float edge = lampDirections[lamp].w;
        float inwards = (dot(lampDirections[lamp].xyz, -normalize(towards)) - edge) / (1.0 - edge);
        float cone = edge < -0.5 ? 1.0 : smoothstep(0.0, 0.7, inwards);
        vec3 colour = lampColours[lamp].rgb;
        float strength = max(colour.r, max(colour.g, colour.b)) + 0.001;
        float pool = near * near * cone * strength / (strength + 0.8);
        light += pool * (vec3(0.02, 0.08, 0.08) + colour / strength * (pool * 0.8));
    }
    light /= 1.0 + 8.0 * skyLight.b;
#endif
    return light;
}

// Crests let light through, and one side of the waves is always the brighter one.
float Liveliness(float crest, vec2 slope) {
    float night = clamp(1.0 - skyLight.b * 5.0, 0.0, 1.0); // when little else shows the waves
    return max(1.0 + (0.3 + 0.2 * night) * crest + (2.5 + 2.5 * night) * dot(slope, vec2(0.8, 0.6)), 0.4);
}

// Crests break, and the wind draws their foam out in lanes.
float FoamAt(vec2 place, float height, float strength) {
    float crest = height / (waves[0].w + waves[1].w + waves[2].w + waves[3].w + 0.001);
    float across = dot(place, vec2(0.5, -0.34)) + 2.0 * sin(dot(place, vec2(0.07, 0.1)));
    float lane = 0.8 * sin(across) + 0.6 * sin(across * 2.7 + 1.0) + 0.7 * sin(dot(place, vec2(0.13, 0.21)));
    float lowest = 1.15 - 0.8 * _FoamAmount; // crest that breaks
    float cap = smoothstep(lowest, lowest + 0.9, crest + lane * 0.4);
    return max(cap * strength * strength * (0.3 + 0.2 * _FoamAmount), vertexPosition.y);
}

// strength is that of the waves.
void LightFace(float strength) {
    vec3 swell = Swell(faceCentre.xz) * strength;
    vec3 centre = vec3(faceCentre.x, swell.x, faceCentre.z);
    vec3 ray = centre - cameraPosition.xyz;
    float away = length(ray);
    ray /= away;
    // Near by, where faces are large, they differ less.
    float far = smoothstep(5.0, 50.0, away);
    vec2 slope = Chop(centre.xz, away / 18.0) * mix(0.05, 0.08, far) + faceChance * mix(0.008, 0.03, far);
    slope = swell.yz + slope * (0.65 + 0.35 * strength);
    vec3 facing = normalize(vec3(-slope.x, 1.0, -slope.y));
    vec3 onward = reflect(ray, facing);
    onward.y = abs(onward.y);
    // Light tells of the waves more than of single faces.
    vec2 broad = mix(swell.yz, slope, 0.45) * 1.3;
    float steep = 1.0 - max(dot(normalize(vec3(-broad.x, 1.0, -broad.y)), -ray), 0.0);
    float glancing = Square(Square(steep)) * steep;
#ifdef _REFLECTIONS
    float mirrors = 0.1 + 0.65 * glancing;
    vec3 image = vec3(0.0);
#else
    float mirrors = 0.02 + 0.7 * glancing;
    vec3 image = SkyLight(onward + vec3(0.0, 0.16 * _FoamAmount, 0.0)); // rough water mirrors more of the clouds
#endif

    // Light and lamps bring out the waves more than they would in truth.
    vec3 turned = normalize(vec3(-4.0 * slope.x, 1.0, -4.0 * slope.y));
    float crest = swell.x / (waves[0].w + waves[1].w + waves[2].w + waves[3].w + 0.001);
    float lively = Liveliness(crest, slope), haze = Fog(centre), clear = (1.0 - mirrors) * (1.0 - haze);
    vec3 horizon = SkyLight(vec3(ray.x, 0.0, ray.z));
    shadeLight = skyLight.rgb * (lively * clear);
    float entering = smoothstep(0.0, 0.5, sunwards.y); // water throws back what comes from low
    sunLight = vec4(sunColour.rgb * (max(dot(turned, sunwards.xyz), 0.0) * entering * lively * clear),
                    Glint(onward, away) * (1.0 - haze));
    mirror = vec3(slope * 0.12, mirrors * (1.0 - haze));
    mirroredSky = image;
    ownLight.rgb = image * mirrors + LampGlint(centre, onward, far) * (mirrors + 0.1);
    vec3 through = _ShallowColor.rgb * _ShallowColor.rgb * smoothstep(0.1, 0.8, crest); // where a crest is thin
    ownLight.rgb += through * (shadeLight + sunLight.rgb) * 0.35;
    ownLight.rgb = mix(ownLight.rgb, horizon, haze); // it melts into the sky
    float dark = clamp(1.0 - skyLight.b * 5.0, 0.0, 1.0); // then foam is what shows a wave
    foamLight.rgb = skyLight.rgb * lively * (1.0 + 0.5 * dark) + sunColour.rgb * (0.3 + 0.5 * max(sunwards.y, 0.0));
    foamLight.rgb = mix(_FoamColor.rgb * _FoamColor.rgb * foamLight.rgb, horizon, haze);
    foamLight.a = clamp(1.0 + dot(slope, ray.xz) * 7.0, 0.3, 2.5);
    ownLight.a = faceChance.x;
#ifdef PLAIN // It hides the ground, and no shadow falls on it.
    ownLight.rgb += WaterColour(Square(surface.y) * 0.8) * (shadeLight + sunLight.rgb) + sunColour.rgb * sunLight.a;
#endif
#ifdef DULL
    ownLight.rgb = mix(ownLight.rgb, foamLight.rgb, 0.6 * FoamAt(centre.xz, centre.y, strength));
#endif
}

void main() {
    vec2 place = vertexPosition.xz;
    vec2 chart = Chart(place);
    surface = vec2(Swell(place).x * chart.x, chart.y);
    vec3 position = vec3(place.x, surface.x, place.y);
    shadowPlace = ShadowPlace(position);
    foamCover = vec3(place, FoamAt(place, surface.x, chart.x));
#ifdef LAMPS
    lampLight = LampPool(position);
#endif
    gl_Position = worldToClip * vec4(position, 1.0);
    LightFace(chart.x);
}
#else
uniform highp sampler2D sceneDepth; // else it would be rounded

#ifdef _REFLECTIONS
uniform sampler2D _PlanarReflectionTexture;
#else
uniform sampler2D mirrored;
#endif

// The way that a look takes through the water, in shares of its way to the surface.
float WayBelow() {
    float behind = texelFetch(sceneDepth, ivec2(gl_FragCoord.xy), 0).r * 2.0 - 1.0;
    return max(gl_FragCoord.w / (clipToWorld[2].w * behind + clipToWorld[3].w) - 1.0, 0.0);
}

// What the water itself and all below it send back.
vec4 BusyLight() {
    // Ground falls away from the shore, so that below the surface it lies deeper than where the look ends.
    float below = WayBelow(), way = below / gl_FragCoord.w;
    float depth = below * (cameraPosition.y - surface.x) + way * 0.12;
    // Foam washes shallows, but not what merely stands in deep water.
    float shallow = max(depth, Square(surface.y) * 0.8);
    // Waves run up the shore: foam comes in with them and thins out behind them.
    float wash = fract(shallow * 0.64 - cameraPosition.w * 0.175 + ownLight.a * 0.1);
    float foam = smoothstep(0.2, 0.16, depth + ownLight.a * 0.04);
    foam = min(foam + Square(wash) * clamp(0.9 - shallow * 0.6, 0.0, 0.6), 1.0);
    float opacity = max(1.0 - 0.6 * exp2(-way - 0.6 * surface.y), foam);
    float shine = Sunshine(shadowPlace);
    vec3 colour = mix(WaterColour(shallow), _FoamColor.rgb * _FoamColor.rgb, foam);
    return vec4(colour * (shadeLight + sunLight.rgb * shine) + sunColour.rgb * (sunLight.a * shine), opacity);
}

vec3 MirroredLight() {
    vec2 place = gl_FragCoord.xy * pixel.xy + mirror.xy;
#ifdef _REFLECTIONS
    vec3 image = texture(_PlanarReflectionTexture, place).rgb;
    return image * image * mirror.z;
#else
    vec4 image = texture(mirrored, place);
    image.rgb /= max(image.a, 0.01);
    return (image.rgb * image.rgb - mirroredSky) * (image.a * mirror.z);
#endif
}

// From -1 to 1 and back, in straight lines.
vec2 Zigzag(vec2 along) { return abs(fract(along) - 0.5) * 4.0 - 1.0; }

// Foam is lace: it lies along lines that wander, and the holes between them grow until it is gone.
float Lace() {
    vec2 place = foamCover.xy;
    place += 0.35 * Zigzag(place.yx * 0.37 + vec2(0.0, cameraPosition.w * 0.04));
    place += 0.12 * Zigzag(place.yx * 1.3);
    vec2 lines = Zigzag(vec2(place.x * 0.47 + place.y * 0.19, place.y * 0.53 - place.x * 0.23));
    float hole = abs(lines.x + lines.y) * 0.5;
    float blur = 0.04 + 0.004 / gl_FragCoord.w;
    return smoothstep(-blur, blur, foamCover.z * (1.0 + blur) - hole - blur);
}

void main() {
    vec4 light = vec4(ownLight.rgb, 1.0);
#if !defined(DULL) || defined(_REFLECTIONS) // which shows the sky too
    light.rgb += MirroredLight();
#endif
#ifndef PLAIN
    light = BusyLight() + vec4(light.rgb, 0.0);
#endif
    float foam = 0.0;
#ifndef DULL
    foam = max(Lace(), foamCover.z * 0.3);
    light = mix(light, vec4(foamLight.rgb, 1.0), foam);
#endif
#ifdef LAMPS
    light.rgb += lampLight * (foamLight.a + foam * 2.0);
#endif
    shown = vec4(sqrt(light.rgb), light.a);
}
#endif
