using Orvex.ContainerTool;
using Orvex.Development;
using VeltEngine;

namespace Orvex;

/// <summary>Scripts open the developers' windows here, and ports for tools.</summary>
public sealed class DebugGUIView
{
    public static void OpenDebug(int type)
    {
        switch (type)
        {
            case 0: InitAttrDebugView(); break;
            case 1: OpenOnce<RuntimeBuffDebugView>(); break;
            case 2: OpenOnce<RuntimePureEntityDebugView>(); break;
            case 3: OpenOnce<BgmDebugView>(); break;
            case 4: OpenOnce<RuntimeIgnoreDebugView>(); break;
            case 5: OpenOnce<RuntimeProtocolView>(); break;
            case 8052 or 8053 when HandleServerGm(type) is { } server:
                server.IDT = InspectDataType.Container;
                break;
            case 8054 or 8055 when HandleServerGm(type) is { } server:
                server.IDT = InspectDataType.Attr;
                // One that is open on the screen stays.
                BaseDebugView.Open<RuntimeAttrDebugView>().SetServer(server);
                break;
        }
    }

    /// <summary>Opens the window of attributes, or closes the one that is open.</summary>
    public static RuntimeAttrDebugView InitAttrDebugView()
    {
        var all = VeltObject.FindAll<RuntimeAttrDebugView>();
        if ((Array.Find(all, view => !view.Server) ?? all.FirstOrDefault()) is not { } open)
            return BaseDebugView.Open<RuntimeAttrDebugView>();
        VeltObject.DestroyImmediate(open.Server?.Scenode);
        VeltObject.DestroyImmediate(open.Scenode);
        return open;
    }

    /// <summary>Opens a port, or closes it with the windows that are bound to it.</summary>
    /// <returns>the new server</returns>
    public static InspectDataServer? HandleServerGm(int port)
    {
        foreach (var server in VeltObject.FindAll<InspectDataServer>())
        {
            if (server.Port != port)
                continue;
            foreach (var view in VeltObject.FindAll<RuntimeAttrDebugView>())
                if (view.Server == server)
                    VeltObject.DestroyImmediate(view.Scenode);
            VeltObject.DestroyImmediate(server.Scenode);
            return null;
        }
        var node = new Scenode("RuntimeDataInspectServer");
        VeltObject.DontDestroyOnLoad(node);
        var started = node.AddComponent<InspectDataServer>();
        started.StartServer(port);
        return started;
    }

    /// <summary>Shows all windows again, or hides them.</summary>
    public static void SwitchAll() => BaseDebugView.AreHidden = !BaseDebugView.AreHidden;

    /// <summary>Opens the list of all tools, or closes it.</summary>
    public static void SwitchList() => Switch<DebugListView>();

    /// <summary>Shows a button that opens the list, or takes it away.</summary>
    public static void SwitchButton() => Switch<DebugListButton>();

    /// <summary>Whoever has no pointer goes through the list with keys.</summary>
    public static void MoveInList(int lines) => VeltObject.FindFirst<DebugListView>()?.Move(lines);

    public static void OpenFromList() => VeltObject.FindFirst<DebugListView>()?.OpenChosen();

    static void Switch<T>() where T : Component
    {
        if (VeltObject.FindFirst<T>() is { } open)
        {
            VeltObject.DestroyImmediate(open.Scenode);
            return;
        }
        var node = new Scenode(typeof(T).Name);
        VeltObject.DontDestroyOnLoad(node);
        node.AddComponent<T>();
    }

    static void OpenOnce<T>() where T : BaseDebugView
    {
        if (!VeltObject.FindFirst<T>())
            BaseDebugView.Open<T>();
    }
}
