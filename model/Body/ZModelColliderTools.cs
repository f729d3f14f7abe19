/*
 * Holds a model id on a scene object as plain data.
 */
using VeltEngine;

namespace Orvex.ZGame;

public sealed class ZModelColliderTools : VeltBehaviour
{
    public int ModelId;
}
