/*
 * Names the one update loop, which an unset field also holds.
 */
namespace Inputix;

public enum UpdateLoop
{
    Update = 0,
}
