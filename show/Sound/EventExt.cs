using Sonvex;

namespace Orvex.ZAdare;

/// <summary>A sound of a timeline.</summary>
[Serializable]
public sealed class EventExt
{
    public EventRef? audioEvent;

    /// <summary>Both end it with its clip.</summary>
    public bool stopOnDisable, isLoop;

    /// <summary>In seconds.</summary>
    public float fadeOutTime = 0.2f;

    public bool isNeedLimit;
    public float limitCD = 0.02f;
    public int limitCount = 2;
    public bool isMainRoleOnly;
}
