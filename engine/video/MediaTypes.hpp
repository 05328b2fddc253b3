#pragma once

class ComponentTypes;

// What templates may play: sounds that go on, and videos.
void AddMediaTypes(ComponentTypes& types);
