namespace Nimbra.Porpex;

/// <summary>Makes one update manager.</summary>
public sealed class PorpexFactory
{
    PorpexMgrImp? mPorpexMgr;

    /// <summary>Null without somebody to call back and to ask for paths.</summary>
    public PorpexMgrInterface? CreatePorpexMgr(PorpexCallBackInterface? callBackImp, PorpexDateInterface? dateMgr)
    {
        if (callBackImp == null || dateMgr == null)
            return null;
        if (mPorpexMgr == null)
        {
            mPorpexMgr = new();
            mPorpexMgr.SetCallBack(callBackImp);
            mPorpexMgr.SetDateMgr(dateMgr);
        }
        return mPorpexMgr;
    }
}
