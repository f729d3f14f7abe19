/*
 * Lets a request for a review pass without effect.
 */
namespace VeltEngine.Platform.Desktop;

static class Review
{
    public static void review(object activity) { }
}
