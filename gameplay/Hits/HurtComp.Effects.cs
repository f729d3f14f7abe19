namespace Orvex.ZGame;

partial class HurtComp
{
    void playBeHitSelfEffect() { }
}
