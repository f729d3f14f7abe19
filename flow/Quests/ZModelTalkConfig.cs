using VeltEngine;
using Weftwright.Logic;

namespace Orvex.ZGame;

/// <summary>Where speakers stand before the camera in talks with models.</summary>
public sealed class ZModelTalkConfig : DataAsset
{
    /// <summary>To the right, upwards and away. In the focus: to the right, the height of the head on the screen, and away.</summary>
    public PositionVectors SpeakerPosDict = new();

    /// <summary>How far they turn, in degrees.</summary>
    public PositionAngles PosAngleDict = new();

    public NamedVectors LookAtOptionDict = new();

    /// <summary>Between which heights of the screen heads stay.</summary>
    public Vector2 HeadPosRange;

    public sealed class Vector : ValueStorage<Vector3>;
    public sealed class Angle : ValueStorage<float>;
    public sealed class PositionVectors : StoredDictionary<SpeakerPosition, Vector3, Vector>;
    public sealed class PositionAngles : StoredDictionary<SpeakerPosition, float, Angle>;
    public sealed class NamedVectors : StoredDictionary<string, Vector3, Vector>;
}
