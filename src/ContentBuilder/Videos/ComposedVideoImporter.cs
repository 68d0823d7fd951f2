/*
 * Turns each ".video" file into a rule that renders an AVI. Plan reads the definition and looks up
 * its pictures and sound at once, so a wrong path fails before anything is drawn. The costly part,
 * Make, runs when the rule's delegate is called: it loads the images, draws the frames in parallel
 * as JPEGs, cuts the sound to the video's length and passes both to AviWriter.
 */
using System.Text.RegularExpressions;
using Engine;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>Videos: "videos/opening.video" becomes "other/videos/opening.avi"; see <see cref="VideoCompositionDefinition"/>.</summary>
internal sealed class ComposedVideoImporter : IContentImporter
{
    private const int JpegQuality = 82;

    /// <summary>The content folders that the importer receives. "pictures" is one of them, since videos can use its images.</summary>
    public IReadOnlyList<string> Folders => ["videos", "pictures"];

    public IEnumerable<BuildRule> PlanBuild(IReadOnlyList<SourceFile> files) =>
        files.Where(f => f.Extension == ".video").Select(f => Plan(f, files));

    private static BuildRule Plan(SourceFile file, IReadOnlyList<SourceFile> files)
    {
        var definition = file.ReadData().Read<VideoCompositionDefinition>();
        // Keeps the order of the layers, because Draw pairs layers and images by position.
        var drawings = Array.ConvertAll(definition.Layers, layer => Named(layer.Picture));
        var sound = Named(definition.Sound);
        return new BuildRule($"other/videos/{file.Name}.avi", [file, sound, .. drawings], () => Make(definition, drawings, sound));

        SourceFile Named(string path)
        {
            // Paths in a definition start with a slash, those of source files do not:
            // "/videos/opening.sound" finds "videos/opening.sound". Case matters.
            if (files.FirstOrDefault(f => $"/{f.Path}" == path) is { } found)
                return found;
            // Looks the path up in the definition's own text, so that the error points to the line
            // that names it. It is escaped because its dots would match any character.
            var line = new SourceTextSearch([file]).Find(Regex.Escape(path)).First().Line;
            throw new DataFileFormatException(file.DisplayPath, line, $"there is no file \"{path}\"");
        }
    }

    private static byte[] Make(VideoCompositionDefinition definition, SourceFile[] drawings, SourceFile soundSource)
    {
        // With 5 seconds at 24 frames per second, frames 0 to 119 are drawn, the last for the time
        // 119 / 24, about 4.96. A fraction of a frame is dropped. AsOrdered keeps the frames in
        // sequence although they are drawn in parallel.
        var (images, sound) = (Array.ConvertAll(drawings, ImageOf), WavReader.Read(TextToSoundSynthesizer.Make(soundSource, [])));
        var frames = ParallelEnumerable.Range(0, (int)(definition.Seconds * definition.FramesPerSecond)).AsOrdered()
            .Select(frame => Draw(definition, images, (float)frame / definition.FramesPerSecond))
            .ToArray();
        // ToArray has finished all drawing by now; disposing of the images earlier would take them
        // from frames still being drawn.
        Array.ForEach(images, image => image.Dispose());
        // A video lasts as long as its sound, so the echo at the end is cut off: it would freeze the last frame.
        var trimmed = new AudioClip(
            [.. sound.Samples.Take((int)(definition.Seconds * sound.Rate) * sound.Channels)], sound.Channels, sound.Rate);
        return AviWriter.Write(new VideoClip((int)definition.Size.X, (int)definition.Size.Y, definition.FramesPerSecond, frames, trimmed));
    }

    private static SKImage ImageOf(SourceFile drawing)
    {
        using var pixels = RasterizedSvgImage.Read(drawing, drawing.Name, palette: "").Pixels;
        return SKImage.FromBitmap(pixels);
    }

    private static ArraySegment<byte> Draw(VideoCompositionDefinition definition, SKImage[] images, float time)
    {
        using var frame = new SKBitmap((int)definition.Size.X, (int)definition.Size.Y);
        using var canvas = new SKCanvas(frame);
        using var paint = new SKPaint();
        canvas.Clear(SKColors.Black);
        foreach (var (layer, image) in definition.Layers.Zip(images))
        {
            var (middle, scale, alpha) = layer.At(time);
            // Layer positions count from the video's centre: in 640 x 360, a middle of (100, -50)
            // lies at (420, 130).
            var centre = definition.Size / 2f + middle;
            var width = image.Width * scale;
            var height = image.Height * scale;
            paint.ColorF = new SKColorF(1f, 1f, 1f, alpha);
            var area = SKRect.Create(centre.X - width / 2f, centre.Y - height / 2f, width, height);
            canvas.DrawImage(image, area, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest), paint);
        }
        using var jpeg = frame.Encode(SKEncodedImageFormat.Jpeg, JpegQuality);
        return jpeg.ToArray();
    }
}
