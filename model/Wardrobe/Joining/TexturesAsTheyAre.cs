/*
 * Loads up to three textures and passes them on unmerged. Load puts each into the slot of its
 * kind, Make hands them over, and Dispose releases what was not handed over.
 */
using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The three textures of a suit, which has them for itself.</summary>
sealed class TexturesAsTheyAre(uint details, uint colors, uint dyes) : Join<ModelCombineTexData>
{
    readonly Texture2D?[] textures = new Texture2D?[3];

    public override async VeltTask Load(LoadTurn turn)
    {
        using var loads = new PartLoads(turn);
        loads.Add(textures, Patch.Details, details);
        loads.Add(textures, Patch.Colors, colors);
        loads.Add(textures, Patch.Dyes, dyes);
        await loads.WaitForAll();
    }

    public override ModelCombineTexData Make()
    {
        // Address 0 means that no texture is wanted. A missing one is only logged, and its slot
        // stays null in the result.
        if ((details != 0 && textures[Patch.Details] == null) || (colors != 0 && textures[Patch.Colors] == null) || (dyes != 0 && textures[Patch.Dyes] == null))
            ZDebug.LogError("A suit lacks one of its textures: {0}, {1}, {2}", details, colors, dyes);
        var taken = new ModelCombineTexData([.. textures], isJustUse: true);
        // Emptied so that Dispose does not release textures that the result now holds.
        Array.Clear(textures);
        return taken;
    }

    public override void Dispose() => PartLoads.Release(textures);
}
