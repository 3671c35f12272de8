/*
 * Names native numbers by member order: moving or inserting a member shifts those after it, so
 * PrAnswer must stay 2.
 */
namespace Media;

// Numbered as GStreamer numbers them.

public enum SdpType { Offer = 1, PrAnswer, Answer, Rollback }

public enum PeerState { New, Connecting, Connected, Disconnected, Failed, Closed }

public enum IceState { New, Checking, Connected, Completed, Failed, Disconnected, Closed }

public enum GatheringState { New, Gathering, Complete }
