using System.Numerics;

namespace Engine;

/// <summary>A rectangle in one colour, with rounded corners if it has a radius. Half of its height as radius makes a circle.</summary>
public sealed class UiRoundedRect : UiObject
{
    private const int StepsPerCorner = 8;

    public float Radius { get; set; }

    protected internal override void OnDraw(UiPainter painter)
    {
        var radius = Math.Min(Radius, Math.Min(Width, Height) / 2f);
        if (radius <= 0f)
        {
            painter.Rectangle(0f, 0f, Width, Height, Color.White);
            return;
        }
        Span<Vector2> outline = stackalloc Vector2[4 * (StepsPerCorner + 1)];
        for (var i = 0; i < outline.Length; i++)
        {
            var corner = i / (StepsPerCorner + 1);
            var angle = (corner + (float)(i % (StepsPerCorner + 1)) / StepsPerCorner) * MathF.PI / 2f;
            var centre = new Vector2(corner is 0 or 3 ? Width - radius : radius, corner < 2 ? Height - radius : radius);
            outline[i] = centre + radius * new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        }
        painter.ConvexPolygon(outline, Color.White);
    }
}
