using VeltEngine;

namespace Orvex.Hud;

/// <summary>Hands the picture over to the graphics device.</summary>
sealed class HudDrawing : IDisposable
{
    /// <summary>The device may still read what it was given in the frames before.</summary>
    const int Copies = 3;

    static readonly int quadsId = Shader.PropertyId("_HudQuads"), placesId = Shader.PropertyId("_HudPlaces"), viewId = Shader.PropertyId("_HudView");

    readonly ComputeBuffer?[] quads = new ComputeBuffer?[Copies], places = new ComputeBuffer?[Copies];
    readonly CommandList list = new() { Name = "hud" };
    int copy;

    public unsafe void Draw(HudPicture picture, in HudView view, Material material)
    {
        list.Clear();
        if (picture.Quads.IsEmpty)
            return;
        copy = (copy + 1) % Copies;
        list.SetGlobalBuffer(quadsId, Send(ref quads[copy], picture.Quads));
        list.SetGlobalBuffer(placesId, Send(ref places[copy], picture.Places));
        list.SetGlobalVector(viewId, new Vector4(view.Unit.X, view.Unit.Y, view.Factor));
        list.DrawProcedural(Matrix4x4.Identity, material, 0, Topology.Triangles, picture.Quads.Length * 6);
        HudRenderPass.Instance?.AddHudCommandBuffer(list);
    }

    /// <summary>A list that still waits for a camera draws nothing then.</summary>
    public void Clear() => list.Clear();

    public void Dispose()
    {
        list.Clear();
        foreach (var buffer in quads.Concat(places))
            buffer?.Dispose();
        Array.Clear(quads);
        Array.Clear(places);
    }

    static unsafe ComputeBuffer Send<T>(ref ComputeBuffer? buffer, ReadOnlySpan<T> data) where T : unmanaged
    {
        if (buffer == null || buffer.Count < data.Length)
        {
            buffer?.Dispose();
            buffer = new ComputeBuffer((int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)data.Length), sizeof(T));
        }
        buffer.SetData(data);
        return buffer;
    }
}
