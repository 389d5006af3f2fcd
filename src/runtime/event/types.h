#pragma once

#include "runtime/event/Event.h"

// The runtime's own events. "complete", "change", "close", "resize", "activate" and "deactivate" are texts that other
// code compares; the rest is used through these constants.
namespace rt::ev {

inline const EventType frame{"frame"};
inline const EventType enterStage{"enterStage"};
inline const EventType leaveStage{"leaveStage"};

inline const EventType complete{"complete"};
inline const EventType change{"change"};
inline const EventType close{"close"};
inline const EventType resize{"resize"};
inline const EventType activate{"activate"};
inline const EventType deactivate{"deactivate"};

// A TextEvent. Without a listener it goes to the error hook.
inline const EventType ioError{"ioError"};
inline const EventType securityError{"securityError"};

inline const EventType open{"open"};
inline const EventType status{"status"};
inline const EventType progress{"progress"};
inline const EventType connect{"connect"};
inline const EventType data{"data"};

// These are PointerEvents.
inline const EventType pointerDown{"pointerDown"};
inline const EventType pointerUp{"pointerUp"};
inline const EventType click{"click"};
inline const EventType pointerMove{"pointerMove"};
inline const EventType pointerOver{"pointerOver"};
inline const EventType pointerOut{"pointerOut"};
inline const EventType rollOver{"rollOver"};
inline const EventType rollOut{"rollOut"};
inline const EventType wheel{"wheel"};
inline const EventType leaveWindow{"leaveWindow"};

// These are TouchEvents.
inline const EventType touchBegin{"touchBegin"};
inline const EventType touchMove{"touchMove"};
inline const EventType touchEnd{"touchEnd"};
inline const EventType touchTap{"touchTap"};

// These are KeyEvents.
inline const EventType keyDown{"keyDown"};
inline const EventType keyUp{"keyUp"};

// These are FocusEvents.
inline const EventType focusIn{"focusIn"};
inline const EventType focusOut{"focusOut"};
inline const EventType focusByPointer{"focusByPointer"};
inline const EventType focusByKey{"focusByKey"};

// These are TextEvents.
inline const EventType textInput{"textInput"};
inline const EventType link{"link"};

inline const EventType scroll{"scroll"};
inline const EventType timer{"timer"};

} // namespace rt::ev
