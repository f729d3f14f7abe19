/*
 * Has no members; SamplePureService implements it beside its lifecycle interfaces.
 */
namespace Orvex.ZGame.DI.Samples;

public interface ISamplePureService;
