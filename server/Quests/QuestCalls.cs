using VexorServer.Calls;

namespace VexorServer.Quests;

/// <summary>What clients say of the stories that they have seen.</summary>
static class QuestCalls
{
    public static void Register(Services services)
    {
        services.On<Zproto.World.Types.FlowPlayEnd>("World", "FlowPlayEnd", (link, call) =>
        {
            link.Player!.EndTalk((int)call.VFlowId);
            return null;
        });
        services.On<Zproto.World.Types.SaveUserSingleSceneCutsState>("World", "SaveUserSingleSceneCutsState", (link, call) =>
        {
            if (StoryTables.IsKnown(call.CutsKey))
                link.Player!.Data.CutsState.StateInfo[call.CutsKey] = call.CutsValue;
            return null;
        });
    }
}
