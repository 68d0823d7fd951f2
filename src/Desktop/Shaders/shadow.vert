layout(location = 0) in vec3 corner;

uniform vec4 shadowFrame;

// The shadow of a transparent object is as faint as the object.
flat out float opacity;

#ifdef PROJECTED
layout(location = 2) in vec4 paint;

// For vertices that are already projected to the ground.
vec2 project()
{
    opacity = paint.a;
    return corner.xz;
}
#else
layout(location = 4) in vec4 toX;
layout(location = 5) in vec4 toY;
layout(location = 6) in vec4 toZ;
layout(location = 7) in vec4 tint;

uniform vec2 sunSlope;

// Projects each vertex along the sunlight to height zero.
vec2 project()
{
    opacity = tint.a;
    vec4 own = vec4(corner, 1.0);
    vec3 world = vec3(dot(toX, own), dot(toY, own), dot(toZ, own));
    return world.xz - world.y * sunSlope;
}
#endif

void main()
{
    gl_Position = vec4((project() * shadowFrame.xy + shadowFrame.zw) * 2.0 - 1.0, 0.0, 1.0);
}
