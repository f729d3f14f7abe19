using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The shape of one body before anybody moves a slider.</summary>
public sealed class ModifyDataGroupPinchValue : DataAsset
{
    public int modelTmpletID;

    /// <summary>By slider; the first entry belongs to none.</summary>
    public List<float> Value = [];
}
