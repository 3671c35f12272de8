"""A WebRTC sender that shares no code with ours. It reads session descriptions from its input, one JSON object a line, and writes its own:
an empty object asks for an offer, an offer gets an answer, and "anew" as the type lets the camera begin anew. Ends with its input."""
import asyncio
import json
import random
import sys

from aioice import ice
from aiortc import RTCPeerConnection, RTCSessionDescription, VideoStreamTrack
from aiortc.mediastreams import AudioStreamTrack
from aiortc.rtcrtpsender import RTCRtpSender
from av import VideoFrame

# Without a network it would name no address at all.
addresses_of_network = ice.get_host_addresses
ice.get_host_addresses = lambda use_ipv4, use_ipv6: addresses_of_network(use_ipv4, use_ipv6) or ["127.0.0.1"]


class Grey(VideoStreamTrack):
    """Dark above, bright below."""

    async def recv(self):
        frame = VideoFrame(360, 640, "yuv420p")
        brightness, *colours = frame.planes
        half = brightness.buffer_size // 2
        brightness.update(bytes([60]) * half + bytes([200]) * half)
        for colour in colours:
            colour.update(bytes([128]) * colour.buffer_size)
        frame.pts, frame.time_base = await self.next_timestamp()
        return frame


async def describe(peer, codec, description):
    if description.get("type") == "anew":
        # A new encoder under another number: the library itself has no word for it.
        sender = peer.getSenders()[-1]
        sender._ssrc, sender._RTCRtpSender__encoder = random.getrandbits(32), None
        return
    if description.get("type") == "answer":
        await peer.setRemoteDescription(RTCSessionDescription(description["sdp"], "answer"))
        return
    if not description:
        peer.addTrack(AudioStreamTrack())
    peer.addTrack(Grey())
    for transceiver in peer.getTransceivers():
        transceiver.direction = "sendonly"
        if transceiver.kind == "video":
            transceiver.setCodecPreferences([c for c in RTCRtpSender.getCapabilities("video").codecs if c.mimeType == "video/" + codec])
    if description:
        await peer.setRemoteDescription(RTCSessionDescription(description["sdp"], "offer"))
    await peer.setLocalDescription(await (peer.createAnswer() if description else peer.createOffer()))
    print(json.dumps({"type": peer.localDescription.type, "sdp": peer.localDescription.sdp}), flush=True)


async def main():
    peer = RTCPeerConnection()
    loop = asyncio.get_running_loop()
    while line := await loop.run_in_executor(None, sys.stdin.readline):
        await describe(peer, sys.argv[1], json.loads(line))
    await peer.close()


asyncio.run(main())
