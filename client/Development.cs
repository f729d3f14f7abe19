using System.Runtime.CompilerServices;
using Orvex.Core;
using Orvex.ZGame;

namespace Vexor;

/// <summary>A run of somebody who works on the game. Scripts find the tools once their assembly is loaded, which happens here.</summary>
static class Development
{
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void Prepare()
    {
        (GameContext.IsDevelopment, GameContext.IsOfficalVersion) = (true, false);
        RuntimeHelpers.RunModuleConstructor(typeof(Orvex.DebugGUIView).Module.ModuleHandle);
        CustomHelper.ShowInspector = static () => Orvex.DebugGUIView.InitAttrDebugView();
    }

    /// <summary>Says which there are when there is none of this name.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static bool OpenScene(string name)
    {
        var isThere = Orvex.Development.DevelopmentScene.Open(name);
        if (!isThere)
            Console.Error.WriteLine($"There is no scene {name}, but {Orvex.Development.DevelopmentScene.Names}.");
        return isThere;
    }
}
