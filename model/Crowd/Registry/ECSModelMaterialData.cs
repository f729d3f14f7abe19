using System.Runtime.CompilerServices;

namespace Orvex.ZGame;

/// <summary>What each part of a mesh is drawn with.</summary>
[InlineArray(Slots)]
public struct ECSModelMaterialData
{
    public const int Slots = 4;

    /// <param name="materialInstID">0 for none</param>
    /// <param name="batchMaterialID">the renderer's number</param>
    public readonly record struct Slot(int materialInstID, uint batchMaterialID, int submeshIndex);

    Slot first;
}
