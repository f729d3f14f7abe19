namespace Orvex.ZUi;

/// <summary>The place of an effect, with its angles.</summary>
[Serializable]
public sealed class effectInfo
{
    public Vector3 pos, rot, scale = Vector3.One;
}
