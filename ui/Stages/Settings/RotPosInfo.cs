namespace Orvex.ZUi;

/// <summary>A place, 0 for the one where the model is, and angles.</summary>
[Serializable]
public sealed class RotPosInfo
{
    public Vector3 pos, rot;
}
