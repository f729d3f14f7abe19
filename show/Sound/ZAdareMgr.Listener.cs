using Orvex.ZGame;
using Sonvex;
using VeltEngine;

namespace Orvex.ZAdare;

// Where the player hears from. What has no place in the world sounds there, too.
partial class ZAdareMgr
{
    const float EarHeight = 1.6f;

    ListenerUpdateType listenerUpdateType_;
    Scenode? listenterHost_;

    /// <summary>The one of the client's start, else a new one.</summary>
    public Scenode listenerHost
    {
        get
        {
            if (listenterHost_ is { } known && known)
                return known;
            listenterHost_ = VeltObject.FindFirst<SoundListener>()?.Scenode ?? new("ListenerProxy");
            VeltObject.DontDestroyOnLoad(listenterHost_);
            return listenterHost_;
        }
        set => listenterHost_ = value;
    }

    public void SetListenerCtrType(ListenerUpdateType type)
    {
        listenerUpdateType_ = type;
        // Who stands still tells nobody where he is.
        if (type == ListenerUpdateType.Player && ZEntityMgr.Instance.PlayerEnt is { } player)
            SetListenerPos(player.GetAttrGoPosition());
    }

    public ListenerUpdateType GetListenerCtrType() => listenerUpdateType_;

    /// <param name="pos">The player's feet, or the place itself when others control the listener.</param>
    public void SetListenerPos(Vector3 pos)
    {
        if (listenerUpdateType_ == ListenerUpdateType.Custom)
            listenerHost.Transform.Position = pos;
        else if (listenerUpdateType_ == ListenerUpdateType.Player)
            listenerHost.Transform.LocalPosition = pos + new Vector3(0, EarHeight, 0);
    }

    void PlaceListener()
    {
        if (Camera.Main?.Transform is not { } camera)
            return;
        listenerHost.Transform.Rotation = Quaternion.Euler(0, camera.EulerAngles.Y, 0);
        if (listenerUpdateType_ == ListenerUpdateType.MainCamera)
            listenerHost.Transform.Position = camera.Position;
    }
}
