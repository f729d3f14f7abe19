using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>Keeps all input from the game while it is switched on.</summary>
public sealed class ZUIMask : VeltBehaviour
{
    public const ulong INPUT_MASK = uint.MaxValue;

    const long OperateId = 10003;

    protected override void OnEnable() => ZIgnoreMgr.Instance.SetInputIgnore(INPUT_MASK, true, EIgnoreMaskSource.EUIMask, OperateId);

    protected override void OnDisable() => ZIgnoreMgr.Instance.SetInputIgnore(INPUT_MASK, false, EIgnoreMaskSource.EUIMask, OperateId);
}
