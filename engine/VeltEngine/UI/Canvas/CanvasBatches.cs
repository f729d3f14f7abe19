/*
 * Turns the graphics below a canvas into few draws. Rebuild collects the visible graphics in
 * drawing order, lets stale ones renew their meshes, merges the meshes into shared lists and
 * uploads these. Collect settles alpha, raycasts and clip rectangle for each item on the way down,
 * and Build reads them. The lists are reused from one rebuild to the next, and clip numbers are
 * indices into clips.
 */
using System.Runtime.InteropServices;

namespace VeltEngine.UI;

/// <summary>
/// The picture of one canvas: all vertices in one buffer, in the canvas's units. Neighbours in drawing order that agree in
/// material, textures and clip rectangle are one draw.
/// </summary>
internal sealed partial class CanvasBatches : IDisposable
{
    /// <summary>
    /// Equality by value is what Join uses to find out whether two draws can be one.
    /// </summary>
    readonly record struct Batch(Material Material, Texture? Texture, Texture? AlphaTexture, int Clip, int FirstIndex, int Indices);

    /// <summary>Larger than any canvas, so that it cuts nothing.</summary>
    static readonly Vector4 everywhere = new(-1e9f, -1e9f, 1e9f, 1e9f);

    readonly List<CanvasItem> items = [];
    /// <summary>
    /// Entry 0 is everywhere, so 0 means not clipped.
    /// </summary>
    readonly List<Vector4> clips = [];
    readonly List<Batch> batches = [];
    readonly List<UIVertex> vertices = [];
    readonly List<int> indices = [];

    /// <summary>What showed after the last update, back to front.</summary>
    public List<CanvasItem> Items => items;
    public int Count => batches.Count;

    public void Rebuild(Canvas canvas)
    {
        items.Clear();
        clips.Clear();
        clips.Add(everywhere);
        // Starts at the parent, because Collect applies a group on the canvas's own object itself.
        var (alpha, _, blocks) = CanvasGroup.Over(canvas.Transform.Parent);
        // Units are those of the root, even for a nested canvas with its own picture.
        var toCanvas = canvas.Root.Transform.WorldToLocal;
        Collect(canvas.Scenode, canvas, canvas, alpha, blocks, 0, toCanvas);
        // Cleared before the graphics are refreshed, so that a mark set meanwhile survives until
        // the next update.
        canvas.IsStale = false;
        RefreshGraphics();
        Build(toCanvas);
        Upload();
    }

    /// <summary>The number of the batch that holds a graphic's first triangle; -1 when it draws nothing.</summary>
    public int BatchOf(Graphic graphic)
    {
        var at = items.FindIndex(item => ReferenceEquals(item.Graphic, graphic));
        // Takes the first batch that ends beyond the graphic's first index. With batches of 6 and
        // 12 indices, first index 6 is not below 6 but below 18, which gives batch 1.
        return at < 0 || firstIndices[at] < 0 ? -1 : batches.FindIndex(batch => firstIndices[at] < batch.FirstIndex + batch.Indices);
    }

    /// <summary>
    /// Parallel to items once Build has run: where each graphic's indices begin, or -1 if it was
    /// left out.
    /// </summary>
    readonly List<int> firstIndices = [];

    /// <summary>
    /// Adds a node before its children, so later items lie in front. Alpha, blocks, clip and canvas
    /// are passed by value, so what a node changes holds for itself and those below, not for its
    /// siblings.
    /// </summary>
    void Collect(Scenode node, Canvas root, Canvas canvas, float alpha, bool blocks, int clip, in Matrix4x4 toCanvas)
    {
        Graphic? graphic = null;
        foreach (var component in node.Components[1..])
            switch (component)
            {
                case Graphic { IsRunning: true } found: graphic = found; break;
                case Canvas nested when !ReferenceEquals(nested, root):
                    // Leaves out the whole branch: it is hidden, or drawn by the nested canvas's
                    // own batches.
                    if (!nested.IsRunning || nested.HasOwnBatches)
                        return;
                    canvas = nested;
                    break;
                case CanvasGroup { IsRunning: true } group:
                    // Under an alpha of 0.5 a group of 0.8 gives 0.4, or 0.8 if it ignores its
                    // parents.
                    alpha = group.IgnoreParentGroups ? group.Alpha : alpha * group.Alpha;
                    blocks = group.BlocksRaycasts && (blocks || group.IgnoreParentGroups);
                    break;
                case RectMask2D { IsRunning: true } mask:
                    // Cut with the mask already in force, so a nested mask can only shrink the
                    // visible area.
                    clips.Add(Intersect(clips[clip], AreaOf(((RectTransform)mask.Transform).Rect, toCanvas * mask.Transform.LocalToWorld)));
                    clip = clips.Count - 1;
                    break;
            }
        // Added after the loop, so that a group or mask on the same object counts whatever the
        // order of components.
        if (graphic is not null)
            items.Add(new CanvasItem(graphic, canvas, alpha, blocks && graphic.RaycastTarget, graphic is MaskableGraphic { Maskable: false } ? 0 : clip));
        foreach (var child in node.Transform.Children.Span)
            if (child.Scenode.ActiveInHierarchy)
                Collect(child.Scenode, root, canvas, alpha, blocks, clip, toCanvas);
    }

    /// <summary>Twice, since a graphic may change one that had its turn.</summary>
    void RefreshGraphics()
    {
        for (var pass = 0; pass < 2; pass++)
            for (var i = 0; i < items.Count; i++)
                if (items[i].Graphic is { IsStale: true } graphic)
                    try
                    {
                        // An exception here also skips the second stage, but only for this
                        // graphic.
                        graphic.Rebuild(CanvasStage.PreRender);
                        graphic.Rebuild(CanvasStage.LatePreRender);
                    }
                    catch (Exception e)
                    {
                        EngineConsole.LogException(e, graphic);
                    }
    }

    void Build(in Matrix4x4 toCanvas)
    {
        batches.Clear();
        vertices.Clear();
        indices.Clear();
        firstIndices.Clear();
        foreach (var item in items)
        {
            var source = item.Graphic.Renderer;
            var color = source.GetColor();
            color.A *= item.Alpha;
            if (source.Mesh.Indices.Length == 0 || color.A <= 0 || source.GetMaterial(0) is not { } material)
            {
                // Each way through the loop adds one entry, which keeps the list in step with
                // items.
                firstIndices.Add(-1);
                continue;
            }
            Matrix4x4.Multiply(toCanvas, item.Graphic.RectTransform.WorldMatrix, out var place);
            // Graphics wholly outside their mask cost no vertices.
            if (item.Clip != 0 && !Overlaps(clips[item.Clip], AreaOf(source.Mesh.Bounds, place)))
            {
                firstIndices.Add(-1);
                continue;
            }
            // Must come before Append, which lengthens indices.
            firstIndices.Add(indices.Count);
            Append(source.Mesh, place, color);
            Join(new Batch(material, source.Texture, source.AlphaTexture, item.Clip, firstIndices[^1], source.Mesh.Indices.Length));
        }
    }

    void Append(UIMesh mesh, in Matrix4x4 place, Color color)
    {
        var first = vertices.Count;
        // Grows the list first and takes the span afterwards, since growing may replace the array
        // behind it.
        CollectionsMarshal.SetCount(vertices, first + mesh.Count);
        var target = CollectionsMarshal.AsSpan(vertices)[first..];
        mesh.Vertices.CopyTo(target);
        var plain = color.Equals(Color.White);
        foreach (ref var vertex in target)
        {
            vertex.Position = place.MultiplyPoint3x4(vertex.Position);
            if (!plain)
                vertex.Color = Multiply(vertex.Color, color);
        }
        // Mesh indices count from 0, so they are moved behind the vertices already there: with 4
        // present, 0, 1, 2 become 4, 5, 6.
        foreach (var index in mesh.Indices)
            indices.Add(first + index);
    }

    /// <summary>
    /// Compares all but the index range, and only with the last batch, as joining an earlier one
    /// would change the drawing order. A batch of 6 indices from 0 and a next one of 12 become 18
    /// from 0.
    /// </summary>
    void Join(in Batch next)
    {
        if (batches.Count > 0 && batches[^1] is var last && last with { FirstIndex = 0, Indices = 0 } == next with { FirstIndex = 0, Indices = 0 })
            batches[^1] = last with { Indices = last.Indices + next.Indices };
        else
            batches.Add(next);
    }

    static Color32 Multiply(Color32 c, Color by) => new(Scale(c.R, by.R), Scale(c.G, by.G), Scale(c.B, by.B), Scale(c.A, by.A));
    /// <summary>
    /// Adding a half rounds to the nearest: 255 by 0.5 gives 128. The clamp keeps colours above 1
    /// from overflowing the byte.
    /// </summary>
    static byte Scale(byte channel, float by) => (byte)Math.Clamp(channel * by + 0.5f, 0, 255);

    /// <summary>Left, bottom, right, top in canvas units. Masks that are turned cut at their upright bounds.</summary>
    static Vector4 AreaOf(Rect r, in Matrix4x4 place)
    {
        // Starts inside out, so the first corner sets all four sides.
        var area = new Vector4(float.MaxValue, float.MaxValue, float.MinValue, float.MinValue);
        for (var i = 0; i < 4; i++)
        {
            // Bit 0 of i picks left or right, bit 1 bottom or top.
            var p = place.MultiplyPoint3x4(new Vector3(r.X + (i & 1) * r.Width, r.Y + (i >> 1) * r.Height));
            area = new Vector4(Math.Min(area.X, p.X), Math.Min(area.Y, p.Y), Math.Max(area.Z, p.X), Math.Max(area.W, p.Y));
        }
        return area;
    }

    /// <summary>
    /// Areas that don't meet give a left beyond the right: 0 to 2 with 3 to 5 becomes 3 to 2, which
    /// Overlaps rejects.
    /// </summary>
    static Vector4 Intersect(Vector4 a, Vector4 b) => new(Math.Max(a.X, b.X), Math.Max(a.Y, b.Y), Math.Min(a.Z, b.Z), Math.Min(a.W, b.W));

    static bool Overlaps(Vector4 clip, Vector4 area) =>
        clip.X < clip.Z && clip.Y < clip.W && area.X < clip.Z && area.Z > clip.X && area.Y < clip.W && area.W > clip.Y;
}
