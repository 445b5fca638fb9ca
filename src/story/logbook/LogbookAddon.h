#pragma once

#include "ui/views/BasicView.h"

namespace ThornwakeIsland
{

// Something that a page brings along and that stands above its answers: a stall, for example. It is made for one object.
template<class T> class LogbookAddon : public BasicView
{
public:
    T* Data() const { return data; }
    void SetData(T* value)
    {
        data = value;
        UpdateAddon();
    }

protected:
    virtual void UpdateAddon() {}

    T* data = nullptr;
};

}
