using VeltEngine;
using VeltEngine.Lua;

namespace Orvex.ZUi;

// Single parts of the scene, found by their names.
partial class ZUnrealSceneMgr
{
    static readonly int mainColor = Shader.PropertyId("_MainColor");

    public Vector3 GetTransPos(string transName) => GetTransByName(transName)?.Position ?? default;

    public Transform? GetTransByName(string transName) => Present?.Transform.Find(transName);

    /// <summary>One of those that the scene lists by name, wherever they are.</summary>
    public Scenode? GetGOByBinderName(string name) => binder_ && Present != null ? binder_!.GetScenodeByName(name) : null;

    public void SetNodeActiveByName(string transName, bool isActive) => GetTransByName(transName)?.Scenode.SetActive(isActive);

    public void SetNodeScale(string transName, float x, float y, float z) => GetTransByName(transName)?.LocalScale = new(x, y, z);

    public void SetNodeLocalPosition(string transName, float x, float y, float z) => GetTransByName(transName)?.LocalPosition = new(x, y, z);

    /// <summary>Goes together with textures that are put on it.</summary>
    public void SetNodeRenderColorByName(string transName, bool isBlack)
    {
        if (GetTransByName(transName)?.Scenode.GetComponent<Renderer>() is { } renderer)
            MaterialOf(renderer)?.SetColor(mainColor, isBlack ? Color.Black : Color.White);
    }

    /// <summary>Where a listed object is seen, as a place in a rectangle of the interface.</summary>
    public void GetGOScreenPos(string name, RectTransform rect, out float x, out float y)
    {
        Vector2 place = default;
        if (GetGOByBinderName(name) is { } found)
            ZTransformUtility.ScreenPointToLocalPointInRectangle(rect, ZTransformUtility.WorldToScreenPoint(found.Transform.Position, false, null), out place, null);
        (x, y) = (place.X, place.Y);
    }

    /// <summary>Calls a script when the player touches a listed model.</summary>
    public void AddVirtEntityListener(string name, LuaFunction func) => GetGOByBinderName(name)?.GetComponent<ZUnrealSceneModelTouchBase>()?.AddListener(func);
}
