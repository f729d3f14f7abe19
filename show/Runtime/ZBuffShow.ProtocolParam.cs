using DAraz.Pool.Collections;

namespace Orvex.ZGame;

partial class ZBuffShow
{
    public const int AllStages = -1;

    /// <summary>What the server adds to a stage. The lists are good only during the call.</summary>
    public struct ProtocolParam
    {
        public ZList<long>? CustomParamLongList;

        /// <summary>For each target, and the time of the whole as the last one.</summary>
        public ZList<float>? CustomParamFloatList;
        public ZList<Vector3>? CustomParamVector3List;
    }
}
