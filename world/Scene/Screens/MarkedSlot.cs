using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The slot of the renderers below an object whose material has a certain shader, with values of its own.</summary>
sealed class MarkedSlot
{
    readonly List<Renderer> renderers = [];
    readonly int slot;

    public MaterialPropertyBlock Values { get; } = new();

    MarkedSlot(List<Renderer> renderers, int slot) => (this.renderers, this.slot) = (renderers, slot);

    /// <summary>Nothing, and a line in the log, where no such material is.</summary>
    public static MarkedSlot? Find(VeltBehaviour on, string shader)
    {
        var renderers = new List<Renderer>();
        on.GetComponentsInChildren(true, renderers);
        if (renderers.Count == 0)
        {
            ZDebug.LogError("Renderer error.");
            return null;
        }
        var slot = Array.FindIndex([.. renderers[0].SharedMaterials], material => material?.Shader?.Name == shader);
        if (slot >= 0)
            return new(renderers, slot);
        ZDebug.LogError("MaterialIndex error.");
        return null;
    }

    public void Show()
    {
        foreach (var renderer in renderers)
            if (renderer)
                renderer.SetPropertyBlock(Values, slot);
    }

    public void Clear()
    {
        Values.Clear();
        foreach (var renderer in renderers)
            if (renderer)
                renderer.SetPropertyBlock(null, slot);
    }
}
