using VeltEngine;

namespace Orvex.Streaming;

/// <summary>Gives an object that is not streamed an id by which cutscenes and scripts show and hide it.</summary>
public sealed class SceneObjectCtrl : VeltBehaviour
{
    /// <summary>0 for none.</summary>
    public ushort ObjUuid;
}
