/*
 * Turns a false answer from the library into an exception.
 */
namespace ZPhysx;

static class Failure
{
    public static void Check(bool alive)
    {
        if (!alive)
            throw new ObjectDisposedException(null, "cannot access disposed exception");
    }
}
