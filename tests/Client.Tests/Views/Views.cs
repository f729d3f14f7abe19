using Orvex.ZUi;
using VeltEngine;

namespace Client.Tests;

/// <summary>What is on screen, by the names in the templates of the views.</summary>
static class Views
{
    public static bool Exists(string path) => Look(path) is { Scenode.ActiveInHierarchy: true };

    public static T Find<T>(string path) where T : Component => Look(path)!.GetComponent<T>()!;

    public static string Text(string path) => Find<ZSdftText>(path).text;

    static Transform? Look(string path)
    {
        for (var layer = 0; layer < (int)EUiLayer.UILayerCount; layer++)
            if (ZUiRoot.Instance.GetLayerTrans(layer)?.Find(path) is { } found)
                return found;
        return null;
    }
}
