using VeltEngine;

namespace Orvex.SDK;

/// <summary>The publisher's pages inside the game.</summary>
public interface IActivityPages
{
    void SetFont(Font font);
}
