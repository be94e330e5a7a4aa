#include "devtools/career/Errand.h"

#include <map>

static std::map<std::string, Errand::Work>& KnownErrands() {
    static std::map<std::string, Errand::Work> errands;
    return errands;
}

Errand::Errand(const char* name, Work work) { KnownErrands()[name] = work; }

Errand::Work Errand::Find(const std::string& name) {
    auto found = KnownErrands().find(name);
    return found == KnownErrands().end() ? nullptr : found->second;
}
