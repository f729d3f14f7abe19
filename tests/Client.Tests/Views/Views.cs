using Orvex.ZUi;
using VeltEngine;

namespace Client.Tests;

/// <summary>What is on screen, by the names in the templates of the views.</summary>
static class Views
{
    public static bool Exists(string path, EUiLayer layer = EUiLayer.UILayerMain) =>
        ZUiRoot.Instance.GetLayerTrans((int)layer)?.Find(path) is { Scenode.ActiveInHierarchy: true };

    public static T Find<T>(string path, EUiLayer layer = EUiLayer.UILayerMain) where T : Component =>
        ZUiRoot.Instance.GetLayerTrans((int)layer)!.Find(path)!.GetComponent<T>()!;

    public static string Text(string path) => Find<ZSdftText>(path).text;
}
