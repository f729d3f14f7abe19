using Halvor;
using Halvor.Table;
using Orvex.ZUi;

namespace Orvex.ZGame;

/// <summary>What many do with entities.</summary>
public static partial class ZEntityHelper
{
    /// <summary>It poses with others for a common photo.</summary>
    public static bool IsInPhotoTeam(ZEntity entity) => LuaDataMgr.Instance.CameraMemberUuidSet.Contains(entity.Uuid);

    static Global Global => ZGlobalMgr<Global>.Instance;
}
