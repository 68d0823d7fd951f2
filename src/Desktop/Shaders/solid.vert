layout(location = 0) in vec3 corner;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 paint;
layout(location = 4) in vec4 toX;
layout(location = 5) in vec4 toY;
layout(location = 6) in vec4 toZ;
layout(location = 7) in vec4 tint;
layout(location = 8) in vec3 glow;
layout(location = 9) in vec4 team;

uniform mat4 toClip;
uniform vec3 eye;
uniform vec3 toSun;
uniform vec3 sun;
uniform vec3 ambient;
uniform vec3 bounce;
uniform float lit;
uniform vec3 fog;
uniform vec2 fogRange;

// Each face has a single colour, so no interpolation is needed.
flat out vec4 colour;
#if defined(TEXTURED) || defined(GROUND)
out float haze;
#endif
#ifdef TEXTURED
uniform vec4 textureFrame;
out vec2 pictureAt;
#endif
#ifdef GROUND
uniform vec2 sunSlope;
uniform vec4 shadowFrame;
out vec2 shadowAt;
#endif
#ifdef SHEEN
uniform float rim;
uniform vec4 enchantPoint;
#endif

void main()
{
    vec4 own = vec4(corner, 1.0);
    vec3 world = vec3(dot(toX, own), dot(toY, own), dot(toZ, own));
    gl_Position = toClip * vec4(world, 1.0);

    vec3 outward = normalize(vec3(dot(toX.xyz, normal), dot(toY.xyz, normal), dot(toZ.xyz, normal)));
    vec3 light = mix(bounce, ambient, outward.y * 0.5 + 0.5) + sun * max(dot(outward, toSun), 0.0);
    vec3 surface = mix(paint.rgb * team.rgb, paint.rgb, paint.a) * mix(vec3(1.0), light, lit);
    surface = surface * tint.rgb + glow;
    float opacity = tint.a;
#ifdef SHEEN
    float turnedAway = 1.0 - abs(dot(outward, normalize(eye - world)));
    surface += rim * turnedAway * turnedAway;
    opacity *= clamp(1.0 - distance(world, enchantPoint.xyz) * enchantPoint.w, 0.0, 1.0);
#endif
    float fogged = clamp((distance(world, eye) - fogRange.x) * fogRange.y, 0.0, 1.0);
#if defined(TEXTURED) || defined(GROUND)
    colour = vec4(surface, opacity);
    haze = fogged;
#else
    colour = vec4(mix(surface, fog, fogged), opacity);
#endif
#ifdef TEXTURED
    pictureAt = uv * textureFrame.xy + textureFrame.zw;
#endif
#ifdef GROUND
    shadowAt = (world.xz - world.y * sunSlope) * shadowFrame.xy + shadowFrame.zw;
#endif
}
