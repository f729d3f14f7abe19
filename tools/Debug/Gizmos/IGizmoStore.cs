/*
 * Lets GizmosHelper draw and clear its stores of different shapes alike.
 */
namespace Orvex.Utility;

interface IGizmoStore
{
    void Draw();
    void Clear();
    void Clear(long uuid, int aid);
}
