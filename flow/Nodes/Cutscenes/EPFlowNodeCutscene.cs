namespace Weftwright.Logic;

/// <summary>The place of a cutscene in a story. There are none yet: the story goes on without.</summary>
public partial class EPFlowNodeCutscene
{
    protected int endPort;

    public override void OnEnter()
    {
        base.OnEnter();
        endPort = 0;
        if (cutsceneRes is { cutsceneId: not 0 })
            Miss("cutscenes");
        SetToFinish();
    }

    public override void SetEndPort(int port)
    {
        if ((uint)port < (uint)(cutsceneRes?.trans?.Count ?? 0))
            endPort = port;
    }

    public override void OnLeave()
    {
        base.OnLeave();
        HandOver(cutsceneRes?.trans, endPort);
    }
}
