using Orvex.Core;
using Orvex.ZGame;

namespace Orvex;

// Scripts find these names in every build; players' builds answer none.
partial class LuaAsyncBridge
{
    static ITestCommands? TestCommands => GameContext.IsBlockGM ? null : Find<ITestCommands>();

    public static void GmAddClientBuff(int buffId, long uuid = 0) => TestCommands?.AddClientBuff(buffId, uuid);

    public static void GmDelClientBuff(int buffId, long uuid = 0) => TestCommands?.DelClientBuff(buffId, uuid);

    public static void SwitchEntityShowStateForGM(long uuid, int showState) => TestCommands?.SwitchEntityShowState(uuid, showState);

    public static void AddLocalModel(int number) => TestCommands?.AddLocalModel(number);

    public static void AddMemoryPressure() => TestCommands?.AddMemoryPressure();

    public static void OpenDebugLogWindow() { }

    public static void OnPlaySkill() { }

    public static void OnServerHotReload() { }

    public static void OnClientHotReload() { }
}
