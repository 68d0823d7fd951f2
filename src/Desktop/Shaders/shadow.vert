layout(location = 0) in vec3 corner;
layout(location = 4) in vec4 toX;
layout(location = 5) in vec4 toY;
layout(location = 6) in vec4 toZ;

uniform vec2 sunSlope;
uniform vec4 shadowFrame;

// Every point slides down along the sunlight to height zero; what it covers there lies in the shadow.
vec2 fall(vec3 point)
{
    vec4 own = vec4(point, 1.0);
    vec3 world = vec3(dot(toX, own), dot(toY, own), dot(toZ, own));
    return world.xz - world.y * sunSlope;
}

#ifdef STROKE
uniform vec3 middle;
uniform vec3 reach;
uniform float thickness;

// A thick line between the shadows of both ends. The corners are those of a square from -1 to 1.
vec2 shadowOf(vec3 point)
{
    vec2 from = fall(middle - reach);
    vec2 to = fall(middle + reach);
    vec2 along = normalize(to - from + vec2(0.0001, 0.0)) * thickness * length(toX.xyz);
    return mix(from, to, point.y * 0.5 + 0.5) + along * point.y * 0.5 + vec2(along.y, -along.x) * point.x;
}
#else
#define shadowOf fall
#endif

void main()
{
    vec2 at = shadowOf(corner) * shadowFrame.xy + shadowFrame.zw;
    gl_Position = vec4(at * 2.0 - 1.0, 0.0, 1.0);
}
