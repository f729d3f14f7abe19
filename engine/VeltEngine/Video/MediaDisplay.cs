/*
 * Draws the current picture of one player as a single textured rectangle. Assigning Player moves
 * two subscriptions over to the new player. Either notification marks the graphic dirty, so that
 * mainTexture and OnPopulateMesh read the picture anew.
 */
namespace VeltEngine.UI;

/// <summary>Shows what a player plays over the whole rectangle.</summary>
public sealed class MediaDisplay : MaskableGraphic
{
    MediaPlayer? player;

    public MediaPlayer? Player
    {
        get => player;
        set
        {
            if (player is not null)
            {
                player.Events -= OnEvent;
                player.Closed -= SetAllDirty;
            }
            player = value;
            if (player is not null)
            {
                player.Events += OnEvent;
                player.Closed += SetAllDirty;
            }
            SetAllDirty();
        }
    }

    public override Texture? mainTexture => player ? player!.Picture : null;

    protected override void OnPopulateMesh(UIMesh m)
    {
        if (!mainTexture)
            return;
        var r = GetPixelAdjustedRect();
        m.AddRectangle(r.Min, r.Max, Vector2.Zero, Vector2.One, color);
    }

    protected override void OnDestroy()
    {
        // Goes through the setter, so that a player that outlives this display no longer calls it
        // through its events.
        Player = null;
        base.OnDestroy();
    }

    /// <summary>Pictures come and go with the video that is open.</summary>
    void OnEvent(MediaPlayer from, MediaEvent what, int error) => SetAllDirty();
}
