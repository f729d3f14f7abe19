using VeltEngine.Lua;

namespace Orvex.ZUi;

/// <summary>A model of the stage that tells a script when the player touches it.</summary>
public class ZUnrealSceneModelTouchBase : ZUnrealSceneModelBase
{
    LuaFunction? luaFunction_;

    public void AddListener(LuaFunction func)
    {
        luaFunction_?.Dispose();
        luaFunction_ = func;
    }

    public void SendEvent() => luaFunction_?.Call();

    protected override void OnDestroy()
    {
        base.OnDestroy();
        luaFunction_?.Dispose();
        luaFunction_ = null;
    }
}
