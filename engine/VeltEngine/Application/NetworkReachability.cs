/*
 * Values of Application.InternetReachability, which starts as ReachableViaLocalAreaNetwork and has
 * an internal setter.
 */
namespace VeltEngine;

public enum NetworkReachability { NotReachable, ReachableViaCarrierDataNetwork, ReachableViaLocalAreaNetwork }
