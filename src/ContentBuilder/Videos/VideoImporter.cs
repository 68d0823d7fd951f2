/*
 * Plans and renders videos from storyboards. PlanProducts makes a product for each ".video" file;
 * its storyboard is parsed and its files are resolved during planning, while the delegate given to
 * the product does the rendering later. Make then draws a JPEG per frame from images that the
 * frames share, and joins them with the shortened sound in an AVI.
 */
using System.Text.RegularExpressions;
using Engine;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>Videos: "videos/opening.video" becomes "other/videos/opening.avi"; see <see cref="VideoStoryboard"/>.</summary>
internal sealed class VideoImporter : IContentImporter
{
    private const int JpegQuality = 82;

    /// <summary>Videos can use the images of the folder "pictures".</summary>
    public IReadOnlyList<string> Folders => ["videos", "pictures"];

    public IEnumerable<BuildProduct> PlanProducts(IReadOnlyList<SourceFile> files) =>
        files.Where(f => f.Extension == ".video").Select(f => Plan(f, files));

    private static BuildProduct Plan(SourceFile file, IReadOnlyList<SourceFile> files)
    {
        // The delegate below captures this storyboard, so rendering uses what was read here and
        // does not parse the file again.
        var storyboard = file.ReadData().Read<VideoStoryboard>();
        var drawings = Array.ConvertAll(storyboard.Layers, layer => Named(layer.Picture));
        var sound = Named(storyboard.Sound);
        return new BuildProduct($"other/videos/{file.Name}.avi", [file, sound, .. drawings], () => Make(storyboard, drawings, sound));

        SourceFile Named(string path)
        {
            // The slash is added because storyboards write paths from the content folder with a
            // leading one, as in "/pictures/a.svg". The files searched are those the importer
            // receives, so a path outside its folders is reported as missing.
            if (files.FirstOrDefault(f => $"/{f.Path}" == path) is { } found)
                return found;
            var line = new SourceSearch([file]).Find(Regex.Escape(path)).First().Line;
            throw new DataFormatException(file.DisplayPath, line, $"there is no file \"{path}\"");
        }
    }

    private static byte[] Make(VideoStoryboard storyboard, SourceFile[] drawings, SourceFile soundSource)
    {
        var (images, sound) = (Array.ConvertAll(drawings, ImageOf), WavReader.Read(SoundDefinitionReader.Make(soundSource, [])));
        // Each frame depends on its own time alone, which allows parallel drawing. The count is
        // rounded down: 0.99 seconds at 24 frames per second give 23 frames.
        var frames = ParallelEnumerable.Range(0, (int)(storyboard.Seconds * storyboard.FramesPerSecond)).AsOrdered()
            .Select(frame => Draw(storyboard, images, (float)frame / storyboard.FramesPerSecond))
            .ToArray();
        Array.ForEach(images, image => image.Dispose());
        // A video lasts as long as its sound, so the echo at the end is cut off: it would freeze the last frame.
        var trimmed = new AudioClip([.. sound.Samples.Take((int)(storyboard.Seconds * sound.Rate) * sound.Channels)], sound.Channels,
            sound.Rate);
        // The sound was cut at a whole number of samples per channel, since the cast precedes the
        // multiplication by the channels: 5 seconds of stereo at 44100 Hz keep 220500 * 2 values.
        // A shorter sound stays as it is.
        return AviWriter.Write(new VideoClip((int)storyboard.Size.X, (int)storyboard.Size.Y, storyboard.FramesPerSecond, frames, trimmed));
    }

    /// <summary>
    /// The bitmap is disposed of on return, the image belongs to the caller; Make releases it after
    /// the last frame.
    /// </summary>
    private static SKImage ImageOf(SourceFile drawing)
    {
        using var pixels = SvgImage.Read(drawing, drawing.Name, palette: "").Pixels;
        return SKImage.FromBitmap(pixels);
    }

    private static ArraySegment<byte> Draw(VideoStoryboard storyboard, SKImage[] images, float time)
    {
        // Bitmap, canvas and paint are created per call, because calls run at the same time and
        // must not draw on each other's.
        using var frame = new SKBitmap((int)storyboard.Size.X, (int)storyboard.Size.Y);
        using var canvas = new SKCanvas(frame);
        using var paint = new SKPaint();
        canvas.Clear(SKColors.Black);
        // Later layers cover earlier ones, so the order of the storyboard is the order of depth.
        foreach (var (layer, image) in storyboard.Layers.Zip(images))
        {
            var (middle, scale, alpha) = layer.At(time);
            var (centre, width, height) = (storyboard.Size / 2f + middle, image.Width * scale, image.Height * scale);
            // White leaves the drawing's colours as they are, so just the alpha takes effect and
            // fades the layer.
            paint.ColorF = new SKColorF(1f, 1f, 1f, alpha);
            var area = SKRect.Create(centre.X - width / 2f, centre.Y - height / 2f, width, height);
            canvas.DrawImage(image, area, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest), paint);
        }
        using var jpeg = frame.Encode(SKEncodedImageFormat.Jpeg, JpegQuality);
        return jpeg.ToArray();
    }
}
