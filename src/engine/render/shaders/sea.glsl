// keywords: _FOGOFF _REFLECTIONS _DLC1_WAVEMASK
// textures: _WaveMask _FoamMask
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
FACE vec4 foamLight;  // what foam on the face sends back; a: how the face mirrors beams
BETWEEN vec3 foamCover; // its place in the foam's mask, and how much foam lies there besides that of waves
BETWEEN vec2 breaker;   // how far behind a crest it lies, in metres, and how well that breaks
BETWEEN vec2 surface;   // its height, and how deep the water is by the chart
BETWEEN vec4 shadowPlace;
#ifdef LAMPS
BETWEEN vec4 lampLight; // that arrives there; a: how much of it is of beams
#endif

uniform float _Depth;
uniform vec4 _FoamColor;
uniform vec4 _ShallowColor;
uniform vec4 _DeepColor;

const vec2 wind = vec2(0.91, 0.42);

vec2 AlongWind(vec2 place) { return vec2(dot(place, wind), place.y * wind.x - place.x * wind.y); }

// Shallows are bright.
vec3 WaterColour(float depth) {
    float clear = exp2(-5.0 * depth / max(_Depth, 0.1));
    vec3 colour = mix(_DeepColor.rgb * _DeepColor.rgb, _ShallowColor.rgb * _ShallowColor.rgb, clear);
    float dull = 0.75 * lowLight.a * (1.0 - skyLight.a); // below dark clouds, by day
    return mix(colour, dot(colour, vec3(0.33)) * vec3(0.65, 0.92, 0.95), dull);
}

// What of the sun a face mirrors. By day faint glitter is azure: else it would be grey on the blue.
vec3 Glitter(float strength) {
    vec3 azure = mix(vec3(1.0), vec3(0.0, 0.7, 1.6), smoothstep(0.2, 0.5, sunwards.y));
    return sunColour.rgb * strength * mix(azure, vec3(1.0), min(strength, 1.0));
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
    slope += vec2(0.95, 0.31) * cos(dot(place, vec2(0.95, 0.31)) * 0.9 - time * 2.2) * Fade(1.5, 3.5, width);
    slope += vec2(0.99, -0.1) * cos(dot(place, vec2(0.99, -0.1)) * 0.55 - time * 1.7) * Fade(2.5, 5.5, width);
    slope += vec2(0.8, 0.6) * cos(dot(place, vec2(0.8, 0.6)) * 0.31 - time * 1.3) * Fade(4.0, 9.0, width);
    return slope;
}

// How much the face mirrors of light from where the sun is: a path towards it in which single faces glitter. The higher
// it stands, the wider the path.
float Glint(vec3 onward, float away) {
    float aside = onward.x * sunwards.z - onward.z * sunwards.x, higher = onward.y - sunwards.y;
    float ahead = smoothstep(0.0, 0.4, dot(onward.xz, sunwards.xz)), high = smoothstep(0.2, 0.6, sunwards.y);
    float path = exp(-aside * aside * mix(90.0, 30.0, high) - higher * higher * mix(7.0, 1.5, high)) * ahead;
    float shimmer = 0.5 + 0.5 * sin(faceChance.x * 9.0 + faceChance.y * 6.0 + cameraPosition.w * 2.0);
    float glitter = Square(Square(shimmer));
    // Near faces are large: few of them flash, and faintly.
    float flash = 0.35 * smoothstep(0.93, 1.0, shimmer) * smoothstep(25.0, 60.0, away);
    flash = mix(0.05 + flash, 0.15, high);
    glitter = 0.08 + glitter * glitter * (1.6 + 2.0 * high);
    path *= mix(flash, glitter, smoothstep(22.0, 80.0, away * (1.0 - 0.55 * high)));
    return path * (1.0 - 0.85 * lowLight.a) / (1.0 + high * path); // clouds hide it
}

#ifdef LAMPS
// How much of a beam arrives. It is soft at its sides, and fades far ahead.
float BeamOn(vec3 place, int lamp) {
    vec3 towards = lampPlaces[lamp].xyz - place;
    float edge = lampDirections[lamp].w;
    float inwards = (-dot(lampDirections[lamp].xz, normalize(towards.xz)) - edge) / (1.0 - edge);
    float near = max(1.0 - 0.3 * length(towards) * sqrt(lampPlaces[lamp].w), 0.0);
    return smoothstep(0.0, 1.0, inwards) * near * near * near;
}

// What arrives of all lamps; a: how much of it is of beams. Around the others the water shines.
vec4 LampsOn(vec3 place) {
    vec4 arriving = vec4(0.0);
    for (int lamp = 0; lamp < lampCount.y; ++lamp) arriving += lampsOnWater[lamp] * BeamOn(place, lamp);
    arriving /= 0.95 + 1.1 * arriving.a; // no wall of water before the bow may blind
    for (int lamp = lampCount.y; lamp < lampCount.x; ++lamp) {
        vec3 towards = lampPlaces[lamp].xyz - place;
        arriving += lampsOnWater[lamp] * Square(max(1.0 - dot(towards, towards) * lampPlaces[lamp].w, 0.0));
    }
    return arriving;
}

// How much a face turns towards a beam, which comes from where the eye is.
float Gilding(vec2 slope, vec3 ray) { return 0.5 + dot(slope, ray.xz) * 3.5 + 0.14 * faceChance.x; }
#endif

// Crests let light through, and one side of the waves is always the brighter one: most by night, when little else
// shows them.
float Liveliness(float crest, vec2 slope, float night) {
    float towardsLight = dot(slope, vec2(0.8, 0.6));
    float brightness = exp((0.3 + 0.4 * night) * crest + (2.5 + 4.0 * night) * towardsLight);
    return min(mix(brightness, 0.3 + 0.8 * brightness, night), 3.0 - 1.2 * night);
}

// From -2 to 2: where squalls fall on the water.
float Gust(vec2 place) {
    vec2 along = AlongWind(place);
    return sin(along.y * 0.33 + along.x * 0.08) + sin(along.y * 0.57 - along.x * 0.13);
}

// How thick lies what is left of broken waves, which a storm draws out into streaks.
float Streaks(vec2 place) {
    vec2 along = AlongWind(place);
    float streak = sin(along.y * 0.9 + sin(along.x * 0.11) * 1.5) * sin(along.y * 0.37 + along.x * 0.07 + 1.0);
    return 0.37 * smoothstep(0.15, 0.9, streak) * smoothstep(0.7, 1.3, _FoamAmount);
}

// How far behind a crest a place lies, in metres, and how well the wave breaks there: high and sharp ones do, where
// squalls fall on them.
vec2 Breaker(vec2 place, vec3 swell) {
    float bend = 0.0; // of the surface along the wind
    for (int index = 0; index < 4; ++index) {
        float onward = dot(waves[index].xy, wind);
        bend += waves[index].w * onward * onward * sin(dot(place, waves[index].xy) + waves[index].z);
    }
    float sharp = bend / (0.4 * waves[0].w * dot(waves[0].xy, waves[0].xy) + 0.001);
    float rough = 0.6 * Crest(swell.x) + 0.35 * min(sharp, 2.0) + 0.3 * Gust(place) + 1.15 * _FoamAmount;
    float behind = clamp(dot(swell.yz, wind) / max(bend, 0.01), -8.0, 8.0);
    return vec2(behind, smoothstep(1.65, 2.4, rough) * smoothstep(0.2, 0.6, sharp));
}

// How much a place lies on the way to where light burns below dark clouds.
float BurningPath(vec3 ray) {
    vec2 ahead = normalize(ray.xz);
    float aside = ahead.x * clearing.z - ahead.y * clearing.x;
    return lowLight.a * clearing.w * exp(-aside * aside * 45.0) * smoothstep(0.0, 0.5, dot(ahead, clearing.xz));
}

// Below dark clouds a burning horizon would turn waves into brown dunes.
vec3 Cooled(vec3 light, float share) {
    return mix(light, dot(light, vec3(0.33)) * vec3(0.5, 0.92, 1.5), share * lowLight.a * (1.0 - skyLight.a));
}

// Clouds of fine weather throw wide shadows that wander over the sea, but none on the boat.
float CloudShadow(vec2 place, float away) {
    float time = cameraPosition.w;
    place += 40.0 * sin(place.yx * 0.017);
    float cover = sin(dot(place, vec2(0.0125, 0.0051)) - time * 0.03);
    cover += sin(dot(place, vec2(-0.0057, 0.0152)) - time * 0.03);
    float fine = smoothstep(0.2, 0.5, sunwards.y) * (1.0 - zenith.a);
    return smoothstep(0.3, 0.9, cover) * smoothstep(30.0, 90.0, away) * fine;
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
    vec3 image = SkyLight(onward + vec3(0.0, 0.3 * _FoamAmount, 0.0)); // rough water mirrors more of the clouds
#endif

    // Light and lamps bring out the waves more than they would in truth.
    vec3 turned = normalize(vec3(-4.0 * slope.x, 1.0, -4.0 * slope.y));
    float crest = Crest(swell.x);
    float dark = Fade(0.12, 0.28, skyLight.b); // then foam and the sky's image show the waves
    float lively = Liveliness(crest, slope, max(dark, 0.7 * lowLight.a));
    float haze = Fog(centre), clear = (1.0 - mirrors) * (1.0 - haze);
    vec3 horizon = Cooled(SkyLight(vec3(ray.x, 0.0, ray.z)), 0.8 * (1.0 - haze));
    float stormyNight = lowLight.a * skyLight.a * Fade(0.1, 0.5, skyLight.g); // whose waves must be seen in time
    // One side of each swell is lit, with a slow passage to the dark one.
    float lit = smoothstep(-0.33, 0.42, dot(mix(swell.yz, slope, 0.5), vec2(0.8, 0.6)));
    lively = mix(lively, 0.3 + 1.7 * lit, stormyNight);
    shadeLight = skyLight.rgb * (1.0 + vec3(2.3, 2.3, 1.2) * stormyNight) * (lively * clear);
    float entering = smoothstep(0.0, 0.5, sunwards.y); // water throws back what comes from low
    float sunny = 1.0 - 0.7 * CloudShadow(centre.xz, away);
    float glint = Glint(onward, away) * (1.0 - haze) * sunny;
    sunLight = vec4(sunColour.rgb * (max(dot(turned, sunwards.xyz), 0.0) * entering * lively * clear * sunny),
                    glint * sunColour.a * inversesqrt(max(sunColour.g, 0.25))); // the moon glitters more than it shines
    float left = 1.0 - 0.5 * smoothstep(0.3, 0.8, sunwards.y); // by a high sun, which lights the water itself
#ifndef _REFLECTIONS // which show the sky, too
    left *= Fade(0.5, 1.2, _FoamAmount); // rough water breaks images
#endif
    mirror = vec3(slope * 0.04, mirrors * (1.0 - haze) * left);
    image = Cooled(image, 0.75);
    // Between a warm sky's image and the blue of the water lies violet, as painters have it, and azure below a pale
    // one.
    float warmth = clamp((fogColour.r - fogColour.b) * 2.0, 0.0, 1.0);
    image *= mix(vec3(1.0), mix(vec3(0.5, 0.95, 1.1), vec3(1.08, 0.71, 1.22), warmth), 1.0 - mirrors * mirrors);
    mirroredSky = image;
    image *= mix(1.0, lively, dark);
    ownLight.rgb = image * mirrors;
    vec3 through = _ShallowColor.rgb * _ShallowColor.rgb * smoothstep(0.1, 0.8, crest); // where a crest is thin
    float dim = 0.8 * lowLight.a * (1.0 - skyLight.a) * Fade(0.15, 0.5, sunwards.y); // a low sun makes none turquoise
    through = mix(through, dot(through, vec3(0.33)) * vec3(0.6, 0.8, 0.85), dim);
    float glow = 0.3 - 0.2 * min(_FoamAmount, 1.0) + 0.6 * lowLight.a * smoothstep(0.35, 0.8, crest);
    ownLight.rgb += through * (shadeLight + sunLight.rgb) * glow;
    vec3 burning = lowLight.rgb * BurningPath(ray);
    float broken = Fade(0.05, 0.4, onward.y + 0.1 * faceChance.y + 0.07 * faceChance.x);
    ownLight.rgb += burning * (broken * (1.0 + 1.2 * skyLight.a) * smoothstep(30.0, 120.0, away));
    ownLight.rgb = mix(ownLight.rgb, horizon, haze); // it melts into the sky
    foamLight.rgb = skyLight.rgb * (min(lively, 1.4) * (1.0 + max(dark, 0.4 * lowLight.a)));
    foamLight.rgb *= 1.0 + vec3(0.4, 1.0, 0.5) * stormyNight; // of silver, not violet
    foamLight.rgb += sunColour.rgb * (0.3 + 0.5 * max(sunwards.y, 0.0));
    foamLight.rgb += burning * 0.7 * smoothstep(12.0, 40.0, away);
    foamLight.rgb = min(foamLight.rgb, 1.0) * (0.9 + 0.1 * faceChance.x); // its faces show even in bright light
    foamLight.rgb = mix(_FoamColor.rgb * _FoamColor.rgb * foamLight.rgb, horizon, haze);
#ifdef LAMPS
    foamLight.a = Gilding(slope - 0.8 * swell.yz, ray);
#endif
    ownLight.a = faceChance.x;
#ifdef PLAIN // It hides the ground, and no shadow falls on it.
    ownLight.rgb += WaterColour(Square(surface.y) * 0.8) * (shadeLight + sunLight.rgb) + Glitter(sunLight.a);
#endif
}

void main() {
    vec2 place = vertexPosition.xz;
    vec2 chart = Chart(place);
    vec3 swell = Swell(place) * chart.x;
    surface = vec2(swell.x, chart.y);
    breaker = Breaker(place, swell) * vec2(1.0, chart.x * chart.x);
    // From afar a cap would be a thread, and where the sea's faces grow wide it has no form.
    float away = distance(place, cameraPosition.xz), far = smoothstep(20.0, 100.0, away);
    float formed = smoothstep(12.0, 26.0, away) * Fade(100.0, 127.0, away); // nor right below the eye
    breaker *= vec2(1.0 - 0.6 * far, formed);
    float heap = max(vertexPosition.y * 0.2, (0.25 + 0.45 * far) * breaker.y * Fade(0.0, 2.0, abs(breaker.x)));
    vec3 position = vec3(place.x, surface.x + heap, place.y); // foam is heaped up
    shadowPlace = ShadowPlace(position);
    float streaks = Streaks(place) * chart.x * smoothstep(9.0, 22.0, away) * Fade(30.0, 60.0, away);
    foamCover = vec3(AlongWind(place) * vec2(0.1, 0.24), max(vertexPosition.y, streaks));
    gl_Position = worldToClip * vec4(position, 1.0);
#ifdef LAMPS
    lampLight = LampsOn(position);
#endif
    LightFace(chart.x);
}
#else
uniform sampler2D _FoamMask; // how thick foam must lie to whiten a place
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
    // Waves run up the shore: foam comes in with them, thins out behind them, and at the end lies the wider for a
    // while.
    float time = Turns() * 1.1 + ownLight.a * 0.06, wave = fract(-shallow * 0.64 - time), end = fract(-time);
    float reach = 0.16 + 0.8 * end * end * (1.0 - end);
    float washed = max(depth, Square(surface.y) * 0.04); // a hull in deep water has a wake of its own
    float foam = Fade(reach, reach + 0.04, washed + ownLight.a * 0.04);
    foam = min(foam + Square(Square(wave)) * clamp(0.9 - shallow * 0.6, 0.0, 0.7), 1.0);
    float opacity = max(1.0 - 0.6 * exp2(-way - 0.6 * surface.y), foam);
    float shine = Sunshine(shadowPlace);
    vec3 colour = mix(WaterColour(shallow), _FoamColor.rgb * _FoamColor.rgb, foam);
    return vec4(min(colour * (shadeLight + sunLight.rgb * shine), 0.9) + Glitter(sunLight.a) * shine, opacity);
}

// From -1 to 1 and back, in straight lines.
vec2 Zigzag(vec2 along) { return abs(fract(along) - 0.5) * 4.0 - 1.0; }

vec3 MirroredLight() {
    vec2 place = gl_FragCoord.xy * pixel.xy + mirror.xy;
#ifdef _REFLECTIONS
    vec3 image = texture(_PlanarReflectionTexture, place).rgb;
    return image * image * mirror.z;
#else
    // Waves cut an image into bars, which grow thinner away from what it shows.
    vec2 bend = Zigzag(foamCover.xy * vec2(2.05, 1.24) + Turns() * vec2(0.38, -0.25));
    float bars = 13.0 * log2(gl_FragCoord.w) + 0.45 * (bend.x + bend.y) - Turns() * 0.63;
    vec2 wave = Zigzag(vec2(bars, bars * 0.37));
    vec4 image = texture(mirrored, place + vec2(0.0015 * (wave.x + wave.y), 0.0));
    image.rgb /= max(image.a, 0.01);
    float bar = clamp(image.a * 5.0 - 2.0 - 1.3 * wave.x - 0.6 * bend.x, 0.0, 1.0);
    return (image.rgb * image.rgb * vec3(0.95, 0.78, 1.1) - mirroredSky) * (0.85 * bar * clamp(image.a * 8.0 - 2.0, 0.0, 1.0) * mirror.z);
#endif
}

// How thick foam lies: most along a crest that breaks, and soon less behind it, where patches stay for a while.
float FoamCover() {
    float left = max(0.9 - 0.25 * breaker.x, 0.3 - 0.035 * breaker.x);
    return max(foamCover.z, min(min(breaker.x + 1.2, left), 0.8) * breaker.y);
}

void main() {
    vec4 light = vec4(ownLight.rgb, 1.0);
#if !defined(DULL) || defined(_REFLECTIONS) // which shows the sky too
    light.rgb += MirroredLight();
#endif
#ifndef PLAIN
    light = BusyLight() + vec4(light.rgb, 0.0);
#endif
#ifdef CALM
    float foam = 0.35 * clamp(foamCover.z * 2.5 - 0.8, 0.0, 1.0);
#else
    // Where it thins out, holes open in it and grow until only flecks are left.
    float cover = FoamCover(), spare = cover - texture(_FoamMask, foamCover.xy).r;
    float sharpness = gl_FragCoord.w / (0.015 * gl_FragCoord.w + 0.0018);
    float foam = clamp(spare * sharpness, 0.0, min(1.6 * cover, 0.9));
    // Bubbles below the surface brighten it around foam, where it isn't bright already.
    vec3 airy = light.rgb * 0.6 + foamLight.rgb * _ShallowColor.rgb * _ShallowColor.rgb * 0.25;
    float bubbles = clamp((spare + 0.25 * cover) * sharpness, 0.0, 0.6);
    light.rgb += airy * max(1.0 - light.rgb, 0.0) * bubbles;
#endif
    light = mix(light, vec4(foamLight.rgb, 1.0), foam);
#ifdef LAMPS
    // A beam enters the water, which shines green from within, and glints on faces that turn towards it.
    float turned = smoothstep(0.5, 0.95, foamLight.a), beam = clamp(lampLight.a * 3.4 - 0.15, 0.0, 1.0);
    vec3 within = vec3(0.05, 0.24, 0.2) * (0.3 + turned);
    vec3 onSurface = lampLight.rgb * 1.3 * smoothstep(0.75, 1.0, turned);
    light.rgb += mix(beam * (within + onSurface), lampLight.rgb * 0.7, foam);
#endif
    shown = vec4(sqrt(light.rgb), light.a);
}
#endif
