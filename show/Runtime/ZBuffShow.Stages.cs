using DAraz.Pool.Collections;

namespace Orvex.ZGame;

partial class ZBuffShow
{
    public const int AllStages = -1;

    /// <param name="fireUuid">who cast the buff; 0 for nobody</param>
    /// <param name="partId">the part of the body that has the buff</param>
    public void PlayBuff(long buffId, int buffUuid, int stageId, long fireUuid, int partId, ProtocolParam? protocolParam = null) { }

    public void StopBuff(long buffId, int buffUuid) => InterruptBy(EShowInfoLifeCycleEndType.EParent, buffId, AllStages, buffUuid);

    public void StopBuffStage(long buffId, int buffUuid, int stage) => InterruptBy(EShowInfoLifeCycleEndType.EStage, buffId, stage, buffUuid);

    /// <summary>What the server adds to a stage. The lists are good only during the call.</summary>
    public struct ProtocolParam
    {
        public ZList<long>? CustomParamLongList;

        /// <summary>For each target, and the time of the whole as the last one.</summary>
        public ZList<float>? CustomParamFloatList;
        public ZList<Vector3>? CustomParamVector3List;
    }
}
