/*
 * Turns a filled HudPicture into a single draw call. Draw sends quads and places to their buffers,
 * binds them and the view by name, and hands the list to the render pass. Without a pass nothing
 * is drawn.
 */
using VeltEngine;

namespace Orvex.Hud;

/// <summary>Hands the picture over to the graphics device.</summary>
sealed class HudDrawing : IDisposable
{
    static readonly int quadsId = Shader.PropertyId("_HudQuads"), placesId = Shader.PropertyId("_HudPlaces"), viewId = Shader.PropertyId("_HudView");

    readonly HudBuffer<HudInfo> quads = new();
    readonly HudBuffer<HudParentInfo> places = new();
    readonly CommandList list = new() { Name = "hud" };

    public void Draw(HudPicture picture, in HudView view, Material material)
    {
        // Comes before the early return, so that an empty picture leaves no earlier commands in
        // the list.
        list.Clear();
        if (picture.Quads.IsEmpty)
            return;
        list.SetGlobalBuffer(quadsId, quads.Send(picture.Quads));
        list.SetGlobalBuffer(placesId, places.Send(picture.Places));
        list.SetGlobalVector(viewId, new Vector4(view.Unit.X, view.Unit.Y, view.Factor));
        // Six vertices, as two triangles, for each quad: 10 quads give 60.
        list.DrawProcedural(Matrix4x4.Identity, material, 0, Topology.Triangles, picture.Quads.Length * 6);
        HudRenderPass.Instance?.AddHudCommandBuffer(list);
    }

    /// <summary>A list that still waits for a camera draws nothing then.</summary>
    public void Clear() => list.Clear();

    public void Dispose()
    {
        // The list goes first, as its commands refer to the buffers.
        list.Clear();
        quads.Dispose();
        places.Dispose();
    }
}
