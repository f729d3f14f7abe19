using Halvor;
using Halvor.Table;

namespace Orvex.ZGame;

/// <summary>What many do with entities.</summary>
public static partial class ZEntityHelper
{
    static Global Global => ZGlobalMgr<Global>.Instance;
}
